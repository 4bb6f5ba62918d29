import type {ShippingAddress} from '@/lib/trade/api/types'
import {hasArabicChars} from '@/locale/direction'
import {countryName} from './address-countries'

const joined = (separator: string, ...parts: (string | undefined)[]) =>
  parts.filter(part => part?.trim()).join(separator)

/** An address as it stands on a parcel, below the name. Empty lines are left out. */
export function addressLines(address: Partial<ShippingAddress>, locale: string): string[] {
  const lines = [
    joined(', ', address.line1, address.line2),
    joined(', ', joined(' ', address.postalCode, address.city), address.state),
  ].filter(Boolean)
  // In the letters of the others: whoever brings it reads those, and all begin on one side.
  const isArabic = hasArabicChars(lines.join())
  const isOther = lines.length > 0 && isArabic !== (locale === 'ar')
  const language = isOther ? (isArabic ? 'ar' : 'en') : locale
  return [...lines, countryName(address.country, language)].filter(Boolean)
}
