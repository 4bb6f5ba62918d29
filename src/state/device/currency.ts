/*
 * Builds a money formatter from the phone's first locale, the app's language and the geolocation.
 * The language tag shapes the amount; the country picks the currency.
 */
import {countryCodeToCurrency} from '@/lib/currency/countries'
import {moneyInOrder} from '@/lib/currency/currency'
import {getLocales} from '@/locale/device'
import {useLanguagePrefs} from '@/state/preferences'
import {useGeolocation} from './geolocation'

type Decimals = Pick<Intl.NumberFormatOptions, 'minimumFractionDigits' | 'maximumFractionDigits'>

/** Writes amounts in the currency of the phone's region, else of the country that it is in. */
export function useFormatCurrency(decimals?: Decimals) {
  const {appLanguage} = useLanguagePrefs()
  const {countryCode: place} = useGeolocation()
  const [phone] = getLocales()
  const languageTag = phone?.languageTag || appLanguage || 'en-US'
  // `||` passes over empty strings as well as null. Lower case fits the table's keys: region MA
  // gives "ma", and that gives mad.
  const countryCode = (phone?.regionCode || place || 'us').toLowerCase()
  // A country without an entry counts in usd.
  const currency = countryCodeToCurrency[countryCode] ?? 'usd'
  const money = new Intl.NumberFormat(languageTag, {...decimals, style: 'currency', currency})
  return {
    format: (amount: number) => moneyInOrder(money.format(amount)),
    currency,
    countryCode,
    languageTag,
  }
}
