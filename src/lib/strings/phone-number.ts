import {setting} from '@/env/settings'
import {getLocales} from '@/locale/device'
import {latinDigits} from '../numbers/read'

/** The mail domain of accounts that were made with a phone number. */
export const PHONE_EMAIL_DOMAIN = setting('PHONE_EMAIL_DOMAIN')

/** What people put between the digits, and the direction marks that come with a pasted number. */
const UNSAID = /[\s().\-\u200E\u200F\u202A-\u202E\u2066-\u2069]/g

/** At home a number begins with a 0 there, which has no place behind the country's code. */
const HOME_ZERO =
  /^(\+(?:20|27|31|32|33|41|43|44|46|49|90|212|213|233|234|254|353|358|961|962|966|971))0/

/** In Arabic, a tap beside the code that a field begins with leads before it: the number then stands first. */
const CODE_LAST = /^(\d{5,})(\+\d{0,3})$/

/** A number with a code of its own behind the one that the field began with. */
const CODE_AGAIN = new RegExp(`^${UNSAID.source}*\\+(?:\\d{0,3}${UNSAID.source}+)?(?:\\+|00)`)

/** The number as the network writes it: a plus and 8 to 15 digits. Nothing without a country's code. */
export function toE164(text: string): string | null {
  const number = latinDigits(text)
    .replace(CODE_AGAIN, '+')
    .replace(UNSAID, '')
    .replace(/^00/, '+')
    .replace(CODE_LAST, '$2$1')
    .replace(HOME_ZERO, '$1')
  return /^\+[1-9]\d{7,14}$/.test(number) ? number : null
}

/** The address that the hosting service knows a phone account by. Anything but a number stays as it is. */
export function phoneSignInIdentifier(text: string): string {
  const number = toE164(text.trim())
  return number ? `${number.slice(1)}@${PHONE_EMAIL_DOMAIN}` : text
}

export const isPhoneAccountEmail = (address?: string | null) =>
  !!address?.toLowerCase().endsWith(`@${PHONE_EMAIL_DOMAIN}`)

/** The number that such an address stands for. */
export const phoneOfAccount = (address?: string | null) =>
  isPhoneAccountEmail(address) ? `+${address!.split('@')[0]}` : undefined

const CODES = `
MR222 MA212 SN221 DZ213 TN216 ML223 EG20 SA966 AE971 QA974 KW965 JO962 FR33 ES34 BE32 DE49
IT39 GB44 NL31 PT351 CH41 AT43 SE46 IE353 FI358 US1 CA1 TR90
NG234 CI225 GH233 KE254 ZA27 GM220 GN224 LB961
`

const codeOf = (country: string) =>
  CODES.split(/\s/)
    .find(one => one.startsWith(country))
    ?.slice(2)

/** A number with its country's code, where it was written as people dial it there. */
export function withCode(phone: string, country?: string): string {
  const code =
    country &&
    /^0[1-9]/.test(latinDigits(phone).replace(UNSAID, '')) &&
    codeOf(country.toUpperCase())
  return (code && toE164(`+${code}${phone}`)) || phone
}

/**
 * How a phone field begins: with the code of the country where the phone is. Where it is set to another one, its owner
 * may have a number of either: then they write the code themselves.
 */
export function phoneStart(here: string | undefined): string {
  const home = getLocales()[0]?.regionCode?.toUpperCase()
  const country = here?.toUpperCase() || home
  const isSure = country && (!home || home === country)
  const code = isSure && codeOf(country)
  return code ? `+${code} ` : '+'
}

/** The field stands as it began: nobody has given a number. */
export const isPhoneStart = (text: string) =>
  /^(\+\d{0,3})?$/.test(latinDigits(text).replace(UNSAID, ''))
