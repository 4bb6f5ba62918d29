/*
 * Counts what the signed-in seller offers, products that aren't archived together with active
 * services, and gathers the currencies without repeats.
 */
import {useServicesQuery} from '@/state/bookings/queries/services/services'
import {useSession} from '@/state/session'
import {useSellerProductsQuery} from '@/state/shop/queries/products'

/** How many things somebody sells, and in which currencies. */
export function usePricedIn(): {count: number; currencies: string[]} {
  const sellerDid = useSession().currentAccount?.did ?? ''
  const products = useSellerProductsQuery(sellerDid, undefined, !!sellerDid)
  const services = useServicesQuery({sellerDid, status: 'active', enabled: !!sellerDid})
  const priced = [
    ...(products.data?.pages ?? [])
      .flatMap(page => page.products)
      .filter(({status}) => status !== 'archived'),
    ...(services.data ?? []),
  ]
  // A missing currency adds nothing here but still counts: "usd", "USD" and none give a count of 3
  // and one currency, USD.
  const currencies = priced.flatMap(({currency}) => currency?.toUpperCase() || [])
  return {count: priced.length, currencies: [...new Set(currencies)]}
}
