import {currencyAt} from '@/lib/listings/seller-currency'
import {deviceCountry} from '@/lib/places/town'
import {useOwnStoreQuery} from '@/state/queries/money/seller'

/** What the prices of a new business are typed in: the currency of the owner's store, else the country's. */
export const useCurrency = (country?: string | null) =>
  currencyAt(useOwnStoreQuery().data, country || deviceCountry())
