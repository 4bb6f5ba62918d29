import type {StoreProfile} from '@/lib/api/mirvak/commerce/types'
import {resolveStoreCurrency} from '@/lib/currency/currency'
import {shopCurrencyOf} from './rules'

/** What somebody sells in: the currency that their store has chosen, else that of their country. */
export const sellerCurrency = (store?: StoreProfile) =>
  shopCurrencyOf(store) ?? resolveStoreCurrency(store?.sellerCountry || store?.country)
