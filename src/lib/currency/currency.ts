import {i18n} from '@lingui/core'
import {isolated} from '@/lib/strings/text'
import {getLocales} from '@/locale/device'
import {isRTLLanguage} from '@/locale/direction'
import {countryOfZone} from '@/locale/zones'
import {readTimeZone} from '@/platform/time-zone'
import {currencyOfCountry} from './countries'

/** The currency of a country that is written as a code or a name, else of the phone's region, else of its clock. */
export function resolveStoreCurrency(country = ''): string {
  const region = getLocales()[0]?.regionCode ?? ''
  return (
    currencyOfCountry(country) ??
    currencyOfCountry(region) ??
    currencyOfCountry(countryOfZone(readTimeZone())) ??
    'USD'
  )
}

type Decimals = Pick<Intl.NumberFormatOptions, 'minimumFractionDigits' | 'maximumFractionDigits'>

/** The phone's engine takes milliseconds to build one, and a list of prices needs it for every row. */
const formatters = new Map<string, Intl.NumberFormat>()

export function formatterOf(locale: string, options: Intl.NumberFormatOptions) {
  const key = locale + JSON.stringify(options)
  const formatter = formatters.get(key) ?? new Intl.NumberFormat(locale, options)
  formatters.set(key, formatter)
  return formatter
}

/** Written from the right. */
const ARABIC_MONEY = /^[\u061c\u200f]/

/** The one after a short name, as in "د.م.": a sentence would end with two. */
const LAST_DOT = /\.(?=\u200f?$)/

/**
 * Money stands in lines and sentences of either direction. It keeps its own order there, "US$" holds
 * together, and a line that begins with it begins where the app's language does.
 */
export function moneyInOrder(money: string, language = i18n.locale) {
  const isArabic = ARABIC_MONEY.test(money)
  const whole = isolated(
    isArabic ? money.replace(LAST_DOT, '').replace(/[A-Z]+\$/, isolated) : money,
  )
  if (isRTLLanguage(language)) return `\u200f${whole}`
  return isArabic ? `\u200e${whole}` : money
}

/** An amount as the phone's first language writes money. */
export const formatPrice = (amount: number, currency?: string | null, decimals?: Decimals) =>
  moneyInOrder(written(amount, currency, decimals))

/** What something costs, as the app's language writes it, like all sums beside it: whole amounts have no decimals. */
export const writePrice = (amount: number, currency?: string | null) =>
  moneyInOrder(
    written(
      amount,
      currency,
      Number.isInteger(amount) ? {maximumFractionDigits: 0} : {},
      i18n.locale,
    ),
  )

function written(
  amount: number,
  currency?: string | null,
  decimals: Decimals = {},
  language?: string,
) {
  const locale = language || getLocales()[0]?.languageTag || 'en-US'
  const code = currency?.trim().toUpperCase() || 'USD'
  const money = {style: 'currency', currency: code} as const
  try {
    const {minimumFractionDigits, maximumFractionDigits: most} = decimals
    if (most === undefined || minimumFractionDigits !== undefined) {
      return formatterOf(locale, {...decimals, ...money}).format(amount)
    }
    // Some engines refuse a maximum alone that lies below the currency's own decimals.
    const own = formatterOf(locale, money).resolvedOptions().maximumFractionDigits ?? 2
    const both = {minimumFractionDigits: Math.min(own, most), maximumFractionDigits: most}
    return formatterOf(locale, {...both, ...money}).format(amount)
  } catch {
    return `${code} ${plain(amount, locale, decimals)}`
  }
}

function plain(amount: number, locale: string, decimals: Decimals) {
  const most = decimals.maximumFractionDigits ?? 2
  // Half a coin is not rounded away.
  if (most < 2 && !Number.isInteger(amount)) return amount.toFixed(2)
  try {
    const both = {minimumFractionDigits: Math.min(2, most), maximumFractionDigits: most}
    return new Intl.NumberFormat(locale, {...both, ...decimals}).format(amount)
  } catch {
    return amount.toFixed(2)
  }
}
