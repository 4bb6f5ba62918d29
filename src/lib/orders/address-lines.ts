import type {ShippingAddress} from '@/lib/trade/api/types'
import {countryName} from './address-countries'

const joined = (separator: string, ...parts: (string | undefined)[]) =>
  parts.filter(part => part?.trim()).join(separator)

/** An address as it stands on a parcel, below the name. Empty lines are left out. */
export const addressLines = (address: Partial<ShippingAddress>, locale: string): string[] =>
  [
    joined(', ', address.line1, address.line2),
    joined(', ', joined(' ', address.postalCode, address.city), address.state),
    countryName(address.country, locale),
  ].filter(Boolean)
