import {currencyAt} from '@/lib/shop/listings/seller-currency'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {useHomeCountry} from '@/state/shop/seller/home-country'

/** What the prices of a new business are typed in: the currency of the owner's store, else the country's. */
export function useCurrency(country?: string | null) {
  const {data: store} = useOwnStoreQuery()
  const home = useHomeCountry(store)
  return currencyAt(store, country || home)
}
