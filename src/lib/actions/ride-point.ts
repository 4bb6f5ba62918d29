import type {Point} from '@/lib/places/geocode'
import {labelAt} from '@/lib/places/here'
import type {RoadPlace} from '@/lib/rides/api/ride'
import type {ActionPlace} from './action'

interface Asked {
  place: ActionPlace
  /** Where the phone last was. */
  point: Point | null
  /** The words for where the phone is, if the map has none. */
  hereLabel: string
}

/** A place of a sentence as drivers get it. */
export async function placeOf({place, point, hereLabel}: Asked): Promise<RoadPlace> {
  const {id, name, kind, lat, lng} = place
  if (id === 'here' && point) return {label: await labelAt(point, hereLabel), ...point}
  if (typeof lat !== 'number' || typeof lng !== 'number') return {label: name || undefined}
  return {label: name || kind, lat, lng}
}
