import {getCountries} from 'libphonenumber-js/min'
import {COUNTRIES} from '@/lib/countries'
import {countryCodeToCurrency} from '@/lib/currency/countries'
import {isPlatformManualCountry} from '@/lib/money/card-settlement'
import {plainText} from '@/lib/strings/plain'

/** Paid through an account with the card processor, or by the platform, by hand. */
export type PayoutKind = 'stripe_connect' | 'platform_manual'

export interface PayoutCountry {
  code: string
  /** In English, whatever the app's language. */
  name: string
  flag: string
  payout: PayoutKind
}

/** A flag is written as the two letters of its country, each as a sign of its own. */
const flagFrom = (code: string) =>
  [...code].map(letter => String.fromCodePoint(letter.charCodeAt(0) + 127397)).join('')

/** Every country that has a telephone code. */
export const INTERNATIONAL_TELEPHONE_CODES: Readonly<
  Record<string, {unicodeFlag: string} | undefined>
> = Object.assign(
  Object.create(null),
  Object.fromEntries(getCountries().map(code => [code, {unicodeFlag: flagFrom(code)}])),
)

const NO_FLAG = '\u{1F3F3}\uFE0F'

export const flagOf = (code?: string | null) =>
  INTERNATIONAL_TELEPHONE_CODES[(code ?? '').toUpperCase()]?.unicodeFlag ?? ''

/** The same where there must be one: a white flag for a country that is not known. */
export const flagFor = (code?: string | null) => flagOf(code) || NO_FLAG

export const payoutMethodForCountry = (code?: string | null): PayoutKind =>
  isPlatformManualCountry(code) ? 'platform_manual' : 'stripe_connect'

/** For payouts before a shop has its currency; the app's own road is `currencyOfCountry`. */
export const currencyForCountry = (code?: string | null) =>
  (countryCodeToCurrency[(code ?? '').trim().toLowerCase()] ?? 'usd').toUpperCase()

/** Cards can't be charged in every currency that prices are written in. */
export const isChargedInUsd = (currency?: string | null) => currency?.toUpperCase() === 'MRU'

const NAMES = new Map(COUNTRIES.map(({code, names}) => [code.toUpperCase(), names]))

export function countryName(code: string): string {
  const upper = code.toUpperCase()
  return NAMES.get(upper)?.en ?? upper
}

let all: PayoutCountry[] | undefined

export function allCountries(): PayoutCountry[] {
  all ??= Object.keys(INTERNATIONAL_TELEPHONE_CODES)
    .map(code => ({
      code,
      name: countryName(code),
      flag: flagOf(code),
      payout: payoutMethodForCountry(code),
    }))
    .sort((one, other) => one.name.localeCompare(other.name))
  return all
}

/** The countries whose code, or name in any language of the app, fits what is searched for. */
export function findCountries(search: string): PayoutCountry[] {
  const words = plainText(search)
  return allCountries().filter(
    ({code}) =>
      code.toLowerCase() === words ||
      Object.values(NAMES.get(code) ?? {}).some(name => plainText(name).includes(words)),
  )
}
