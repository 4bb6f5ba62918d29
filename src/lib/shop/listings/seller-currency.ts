import {resolveStoreCurrency} from '@/lib/currency/currency'
import type {StoreProfile} from '@/lib/trade/api/types'
import {shopCurrencyOf} from './rules'

/** The currency that the store has chosen, else that of a country, else the phone's. */
export const currencyAt = (store?: StoreProfile | null, country?: string | null) =>
  shopCurrencyOf(store) ?? resolveStoreCurrency(country ?? undefined)

/**
 * What somebody sells in: the currency that their store has chosen, else that of the country it stands in,
 * else that of the country they live in. `sellerCountry` says where they are paid, and may be another one.
 */
export const sellerCurrency = (store?: StoreProfile, home?: string | null) =>
  currencyAt(store, store?.country || store?.sellerCountry || home)

/** Whether the store itself says nothing of a currency. */
export const hasNoCurrency = (store?: StoreProfile) =>
  store !== undefined && !shopCurrencyOf(store) && !store.country && !store.sellerCountry
