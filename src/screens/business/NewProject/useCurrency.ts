import {deviceCountry} from '@/lib/places/town'
import {currencyAt} from '@/lib/shop/listings/seller-currency'
import {useOwnStoreQuery} from '@/state/money/queries/seller'

/** What the prices of a new business are typed in: the currency of the owner's store, else the country's. */
export const useCurrency = (country?: string | null) =>
  currencyAt(useOwnStoreQuery().data, country || deviceCountry())
