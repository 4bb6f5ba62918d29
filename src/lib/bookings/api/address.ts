import {number, or, row, text} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {firstOf, numberOf, objectOf, type Wire} from '@/lib/api/mirvak/wire'

export interface BookingAddress {
  text: string
  lat: number | null
  lng: number | null
}

export const readBookingAddress = row<BookingAddress>({
  text: or(text, ''),
  lat: or(number, null),
  lng: or(number, null),
})

/** An address comes as the line that the buyer wrote, or as an object, also one that travels as text. */
export function parseAddress(
  value: unknown,
  names: readonly string[] = ['text', 'address', 'line1'],
): BookingAddress | null {
  if (typeof value === 'string' && value.trim() && !value.trim().startsWith('{')) {
    return {text: value, lat: null, lng: null}
  }
  const wire = objectOf(value)
  if (!wire) return null
  const text = firstOf(wire, ...names)
  const address = {
    text: text === undefined || isRecord(text) ? '' : String(text),
    lat: numberOf(firstOf(wire, 'lat', 'latitude')),
    lng: numberOf(firstOf(wire, 'lng', 'lon', 'longitude')),
  }
  return address.text || address.lat !== null ? address : null
}

/** Some answers carry the coordinates beside the address. */
export function withPoint(
  address: BookingAddress | null,
  wire: Wire,
  [lat, lng]: [lat: string[], lng: string[]],
): BookingAddress | null {
  const point = {lat: numberOf(firstOf(wire, ...lat)), lng: numberOf(firstOf(wire, ...lng))}
  const isMissing = address?.lat === null && point.lat !== null && point.lng !== null
  return address && isMissing ? {...address, ...point} : address
}
