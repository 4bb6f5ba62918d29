import {addressLine, listComma} from '@/lib/strings/text'
import type {PlaceHit, Point} from './geocode'

/** One line of the parts of an address, each said once. */
export function placeLabel(parts: readonly (string | null | undefined)[]): string {
  const kept = new Map<string, string>()
  for (const part of parts) {
    const text = part?.trim()
    const key = text?.toLowerCase()
    if (text && key && !kept.has(key)) kept.set(key, text)
  }
  return addressLine([...kept.values()])
}

/** Where in its town a place is: its line without the town's name. */
export function streetLine({label, city}: Pick<PlaceHit, 'label' | 'city'>): string {
  const town = [false, true].map(isArabic => listComma(isArabic) + city)
  const end = city && town.find(one => label.endsWith(one))
  return end ? label.slice(0, -end.length) : label
}

/** "The place on the map" in each language of the app: a meal's address has to have words. */
const PINNED = ['The place on the map', 'Le lieu sur la carte', 'المكان على الخريطة']

/** Words that somebody's phone gave a point without a street. Whoever reads them may speak another language. */
export const isPinned = (label = '') => PINNED.includes(label)

/** Where a place is; nothing for one that has words alone. */
export const pointIn = ({lat, lng}: Partial<Point> = {}): Point | undefined =>
  lat === undefined || lng === undefined ? undefined : {lat, lng}

const EARTH_KM = 12742
const radians = (degrees: number) => (degrees * Math.PI) / 180

/** As the crow flies. */
export function kmApart(a: Point, b: Point): number {
  const across = Math.sin(radians(b.lat - a.lat) / 2) ** 2
  const along = Math.sin(radians(b.lng - a.lng) / 2) ** 2
  const part = across + Math.cos(radians(a.lat)) * Math.cos(radians(b.lat)) * along
  return EARTH_KM * Math.asin(Math.min(1, Math.sqrt(part)))
}

/** What is next door is not "0 km" away. */
export const shownKm = (km: number): number => Math.max(km, 0.1)
