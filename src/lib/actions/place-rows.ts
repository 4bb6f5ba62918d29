import type {NearPlace} from '@/lib/places/api/places'
import type {SavedPlace} from '@/lib/places/api/saved-places'
import type {PlaceHit} from '@/lib/places/geocode'
import type {ActionPlace, ActionVerb} from './action'

/** What is offered near by for a sentence of this verb. */
export const kindOf = (verb: ActionVerb): string | undefined =>
  ({stay: 'stay', eat: 'restaurant'})[verb as string]

const BARE = {
  kind: 'other',
  address: null,
  city: null,
  phone: null,
  website: null,
  rating: null,
  ratingsCount: null,
  priceLevel: null,
  cuisines: [],
  photoUrls: [],
  photos: [],
  km: null,
  claimedDid: null,
  source: 'manual',
  attribution: null,
  country: null,
  openNow: null,
}

const SAVED = 'saved:'
const TYPED = 'typed:'

/** `title` is how its owner calls a place without a name. */
export const asRow = ({id, name, label, city, lat, lng}: SavedPlace, title: string): NearPlace => ({
  ...BARE,
  id: SAVED + id,
  name: name || title,
  address: label,
  city: city ?? null,
  lat,
  lng,
})

/** The town of a place goes by the letters that sellers write it in, whatever those of its name. */
export const fromMap = (hit: PlaceHit): NearPlace => ({
  ...BARE,
  id: `map:${hit.id}`,
  name: hit.name,
  address: hit.sub,
  city: hit.latinCity ?? hit.city ?? null,
  lat: hit.lat,
  lng: hit.lng,
  country: hit.countryCode ?? null,
})

/** The typed words themselves, wherever that is. */
export const typedRow = (name: string): NearPlace => ({
  ...BARE,
  id: TYPED + name,
  name,
  lat: Number.NaN,
  lng: Number.NaN,
})

/** One of the user's own places as a sentence holds it. */
export const ownPlace = ({id, name = '', kind, city, lat, lng}: SavedPlace): ActionPlace => ({
  name,
  id: SAVED + id,
  lat,
  lng,
  city,
  ...(kind !== 'other' && {kind}),
})

/** A picked row as a sentence holds it. */
export function toActionPlace(row: NearPlace, saved: readonly SavedPlace[]): ActionPlace {
  const own = saved.find(({id}) => row.id === SAVED + id)
  if (own) return ownPlace(own)
  const {id, name, lat, lng, city, phone} = row
  const isTyped = id.startsWith(TYPED)
  return {
    name,
    ...(id && !isTyped && {id}),
    ...(Number.isFinite(lat) && {lat}),
    ...(Number.isFinite(lng) && {lng}),
    ...(city && {city}),
    ...(isTyped ? {asTyped: true} : {specific: true}),
    ...(phone && {phone}),
  }
}
