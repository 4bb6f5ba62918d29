import {
  isSupportedCountry,
  ParseError,
  parsePhoneNumberFromString,
  parsePhoneNumberWithError,
} from 'libphonenumber-js/min'
import {codeOfCountry} from '@/lib/currency/countries'
import {latinDigits} from './read'

/**
 * Phone numbers as people write them. The tables behind it are large: only pages of one sale or one
 * customer load this, and whoever calls somebody.
 */

const MOST_LETTERS = 40

/** "+" with the calling code and the rest. One of a country that nobody knows stays as it is. */
function fromAbroad(digits: string): string | null {
  if (!/^[1-9]\d{7,14}$/.test(digits)) return null
  try {
    const number = parsePhoneNumberWithError(`+${digits}`)
    return number.isValid() ? number.number : null
  } catch (error) {
    const isUnknown = error instanceof ParseError && error.message === 'INVALID_COUNTRY'
    return isUnknown ? `+${digits}` : null
  }
}

/** A number in its international form, written as in one of the countries, or with its calling code. */
export function normalizePhone(value: unknown, countries: unknown[] = []): string | null {
  if (typeof value !== 'string' && typeof value !== 'number') return null
  const text = latinDigits(String(value)).trim()
  if (!text || text.length > MOST_LETTERS || !/^[\d\s+().\-/]+$/.test(text)) return null
  const digits = text.replace(/\D/g, '')
  if (text.startsWith('+')) return fromAbroad(digits)
  if (digits.startsWith('00')) return fromAbroad(digits.slice(2))
  for (const named of countries) {
    const written = typeof named === 'string' ? named : ''
    const country = (codeOfCountry(written) ?? written.trim()).toUpperCase()
    if (!isSupportedCountry(country)) continue
    const number = parsePhoneNumberFromString(digits, country)
    if (number?.isValid()) return number.number
  }
  return null
}

/** The same as digits alone, as links to WhatsApp take it. */
export const waDigits = (phone: unknown, country?: string | null) =>
  normalizePhone(phone, [country])?.slice(1) ?? null
