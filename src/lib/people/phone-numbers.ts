import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {
  type CountryCode,
  getCountryCallingCode,
  isSupportedCountry,
  parsePhoneNumberFromString,
  validatePhoneNumberLength,
} from 'libphonenumber-js/min'

type Processed =
  {valid: true; formatted: string; countryCode: string} | {valid: false; reason?: string}

const countryOf = (code: string | undefined): CountryCode | undefined => {
  const country = code?.toUpperCase()
  return country && isSupportedCountry(country) ? country : undefined
}

/** Reads a number that somebody typed as their own. Its code wins over the country that is selected. */
export function processPhoneNumber(text: string, selected: string): Processed {
  const country = countryOf(selected)
  const number = parsePhoneNumberFromString(text, country)
  if (number?.isValid()) {
    const countryCode = number.country ?? selected
    return {valid: true, formatted: number.formatNational(), countryCode}
  }
  switch (validatePhoneNumberLength(text, country)) {
    case 'TOO_SHORT':
      return {valid: false, reason: i18n._(msg`This number is too short.`)}
    case 'TOO_LONG':
      return {valid: false, reason: i18n._(msg`This number is too long.`)}
    default:
      return {valid: false}
  }
}

/** The country of a number that was pasted with its code, and what follows the code. */
export function getCountryCodeFromPastedNumber(
  text: string,
): {countryCode: string; rest: string} | undefined {
  const international = text.trim().replace(/^00/, '+')
  if (!international.startsWith('+')) return undefined
  const number = parsePhoneNumberFromString(international)
  if (!number?.country) return undefined
  const code = [...number.countryCallingCode].join('[^\\d]*')
  const rest = international.replace(new RegExp(`^\\+[^\\d]*${code}[^\\d(]*`), '')
  return {countryCode: number.country, rest}
}

/** The user's own number as the network writes it. */
export function constructFullPhoneNumber(countryCode: string, phoneNumber: string): string {
  const country = countryOf(countryCode)
  const number = parsePhoneNumberFromString(phoneNumber, country)
  if (number) return number.number
  return `+${country ? getCountryCallingCode(country) : ''}${phoneNumber.replace(/\D/g, '')}`
}

/** A number of the address book in the same form, or nothing when it is none. */
export function normalizePhoneNumber(
  text: string,
  ownCountry: string | undefined,
  defaultCountry: string,
): string | null {
  const country = countryOf(ownCountry) ?? countryOf(defaultCountry)
  const number = parsePhoneNumberFromString(text, country)
  return number?.isValid() ? number.number : null
}

export const callingCodeOf = (countryCode: string) => {
  const country = countryOf(countryCode)
  return country ? `+${getCountryCallingCode(country)}` : ''
}
