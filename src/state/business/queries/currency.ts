import {currencyAt} from '@/lib/shop/listings/seller-currency'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {useHomeCountry} from '@/state/shop/seller/home-country'

/** What somebody thinks of prices in: the currency of their store, else that of where they live. */
export function usePersonCurrency(): string {
  const {data: store} = useOwnStoreQuery()
  const home = useHomeCountry(store)
  return currencyAt(store, store?.sellerCountry || store?.country || home)
}
