import {countryCodeToCurrency} from '@/lib/currency/countries'
import {formatterOf} from '@/lib/currency/currency'
import {getLocales} from '@/locale/device'
import {useGeolocation} from '@/state/device/geolocation'
import {useLanguagePrefs} from '@/state/preferences/languages'

/** For sums that name no currency: they are in that of the phone's country. A price has one, and `formatPrice`. */
export function useFormatCurrency(options?: Intl.NumberFormatOptions) {
  const {appLanguage} = useLanguagePrefs()
  const place = useGeolocation()
  const [locale] = getLocales()
  const languageTag = locale?.languageTag || appLanguage || 'en-US'
  const countryCode = (locale?.regionCode || place.countryCode || 'us').toLowerCase()
  const currency = countryCodeToCurrency[countryCode] ?? 'usd'
  const {format} = formatterOf(languageTag, {...options, style: 'currency', currency})
  return {format, currency, countryCode, languageTag}
}
