import {useServicesQuery} from '@/state/bookings/queries/services/services'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {useSession} from '@/state/session'
import {useSellerProductsQuery} from '@/state/shop/queries/products'
import {rowsOf} from '@/state/trade/queries/pages'
import {usePaid} from '../business/checklist/paid'

export type Maturity = 'setup' | 'active' | 'power'

/** From so many things on sale on, a shop is a large one. */
const MANY = 20

/** How far a shop has come, and what it still lacks. Without `enabled` nothing is asked for. */
export function useSellerMaturity({enabled = true}: {enabled?: boolean} = {}) {
  const did = useSession().currentAccount?.did ?? ''
  const store = useOwnStoreQuery(enabled)
  const products = useSellerProductsQuery(did, 'active', enabled)
  const services = useServicesQuery({enabled})
  const isPaid = usePaid()
  const onSale =
    rowsOf(products.data, page => page.products).length +
    (services.data?.filter(({status}) => status === 'active').length ?? 0)
  const storeName = store.data?.storeName?.trim()
  const steps = [
    {key: 'name', done: !!storeName},
    {key: 'listing', done: onSale > 0},
    {key: 'paid', done: isPaid !== false},
  ] as const
  const stage: Maturity = !steps.every(({done}) => done)
    ? 'setup'
    : onSale >= MANY
      ? 'power'
      : 'active'
  const asked = [store, products, services]
  const isLoading = enabled && asked.some(({isPending, isError}) => isPending && !isError)
  // What could not be read is not missing.
  const isError = enabled && asked.some(({data, isError}) => isError && !data)
  return {stage, isLoading, isError, setupChecklist: {storeName, steps}}
}
