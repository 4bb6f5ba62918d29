import type {SavedPlace} from '@/lib/places/api/saved-places'
import type {PlaceHit, Point} from './geocode'

/** A place that somebody has chosen. */
export interface PickedPlace extends Point {
  /** Its address in one line: what a courier or a driver needs. Empty where the phone knows no words. */
  label: string
  from: 'device' | 'search' | 'map' | 'saved'
  /** What its owner calls it, such as "Home". */
  title?: string
  city?: string
  countryCode?: string
  /** That of the saved place. */
  id?: string
  /** A town or a part of one: somewhere to look around, not to deliver to. */
  isTown?: true
}

export const pickedHit = ({label, lat, lng, city, countryCode, area}: PlaceHit): PickedPlace => ({
  label,
  lat,
  lng,
  city,
  countryCode,
  from: 'search',
  ...(area && {isTown: true}),
})

export const pickedSaved = (
  {id, label, lat, lng, city}: SavedPlace,
  title: string,
): PickedPlace => ({id, label, title, lat, lng, city, from: 'saved'})
