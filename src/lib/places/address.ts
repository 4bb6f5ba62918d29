import type {ActionPlace} from '@/lib/actions/action'
import {addressLine} from '@/lib/strings/text'
import {labelAt} from './here'

export interface DeliveryAddress {
  text: string
  lat: number
  lng: number
  /** Whoever comes there calls it. */
  phone?: string
}

/** Many towns have a street of that name, and whoever drives there may be from elsewhere. */
export const withTown = (place: ActionPlace): ActionPlace => {
  const {name, city, specific} = place
  return specific && city && !name.includes(city)
    ? {...place, name: addressLine([name, city])}
    : place
}

/** Where a courier goes for a place of a sentence; null for one that is nowhere on the map. */
export async function addressOf(
  place: ActionPlace,
  hereText: string,
): Promise<DeliveryAddress | null> {
  const {id, kind, lat, lng} = place
  if (typeof lat !== 'number' || typeof lng !== 'number') return null
  const text =
    id === 'here' ? await labelAt({lat, lng}, hereText) : withTown(place).name || kind || hereText
  return {text, lat, lng}
}
