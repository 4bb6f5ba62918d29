import type {StoreProfile} from '@/lib/api/mirvak/commerce/types'
import {resolveStoreCurrency} from '@/lib/currency/currency'
import {shopCurrencyOf} from './rules'

/**
 * What somebody sells in: the currency that their store has chosen, else that of the country it stands in.
 * `sellerCountry` says where they are paid, and may be another one.
 */
export const sellerCurrency = (store?: StoreProfile) =>
  shopCurrencyOf(store) ?? resolveStoreCurrency(store?.country || store?.sellerCountry)
