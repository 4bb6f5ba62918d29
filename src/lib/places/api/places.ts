import {orNone} from '@/atproto/lexicon/read'
import {isRecord, trimmedOrNull} from '@/base/values'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {formQuery, ifSet} from '@/lib/api/mirvak/request'
import {fieldOf, numberOf, readWire, textsOf} from '@/lib/api/mirvak/wire'

/** A place near a point, or a row in a list of places that was made on the phone. */
export interface NearPlace {
  id: string
  name: string
  /** "stay", "restaurant" and the like; "other" for rows made on the phone. */
  kind: string
  address: string | null
  city: string | null
  lat: number
  lng: number
  phone: string | null
  website: string | null
  rating: number | null
  ratingsCount: number | null
  priceLevel: number | null
  cuisines: string[]
  photoUrls: string[]
  photos: string[]
  km: number | null
  claimedDid: string | null
  source: string
  attribution: string | null
  country: string | null
  openNow: boolean | null
}

interface NearQuery {
  lat: number
  lng: number
  km: number
  /** All of them without it. */
  kind?: string
  limit: number
}

function placeOf(wire: unknown): NearPlace[] {
  if (!isRecord(wire)) return []
  const text = (name: string) => trimmedOrNull(fieldOf(wire, name))
  const number = (name: string) => numberOf(fieldOf(wire, name))
  const texts = (name: string) => textsOf(fieldOf(wire, name))
  const id = text('id')
  const name = text('name')
  const lat = number('lat')
  const lng = number('lng')
  if (!id || !name || lat === null || lng === null) return []
  const openNow = fieldOf(wire, 'openNow')
  return [
    {
      id,
      name,
      lat,
      lng,
      kind: text('kind') ?? 'other',
      source: text('source') ?? '',
      address: text('address'),
      city: text('city'),
      country: text('country'),
      phone: text('phone'),
      website: text('website'),
      attribution: text('attribution'),
      rating: number('rating'),
      ratingsCount: number('ratingsCount'),
      km: number('km'),
      priceLevel: number('priceLevel'),
      claimedDid: text('claimedDid'),
      cuisines: texts('cuisines'),
      photoUrls: texts('photoUrls'),
      photos: texts('photos'),
      openNow: typeof openNow === 'boolean' ? openNow : null,
    },
  ]
}

/** The places around a point, the closest first. */
export async function placesNearPatient(
  {lat, lng, km, kind, limit}: NearQuery,
  signal?: AbortSignal,
  client = getMirvakApiClient(),
): Promise<{places: NearPlace[]}> {
  const path = formQuery('/api/v1/places/near', {lat, lng, km, ...ifSet({kind}), limit})
  const {places} = unwrap(await client.getOpen(path, {signal}), orNone(readWire)) ?? {}
  return {places: Array.isArray(places) ? places.flatMap(placeOf) : []}
}

export const placesNear = async (query: NearQuery): Promise<NearPlace[]> =>
  (await placesNearPatient(query)).places
