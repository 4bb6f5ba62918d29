import {orNone} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {orNothing} from '@/lib/api/mirvak/missing'
import {fieldOf, idOf, numberOf, readWire} from '@/lib/api/mirvak/wire'

/** A place that the account keeps, such as its home. */
export interface SavedPlace {
  id: string
  /** "home", "work", or "other". */
  kind: string
  name?: string
  /** Its address in one line. */
  label: string
  city?: string
  lat: number
  lng: number
}

interface NewSavedPlace extends Omit<SavedPlace, 'id'> {
  /** Makes one place of a request that is sent again. */
  requestKey?: string
}

const PATH = '/api/v1/places/saved'

function savedPlaceOf(wire: unknown): SavedPlace[] {
  if (!isRecord(wire)) return []
  const text = (name: string) => {
    const value = fieldOf(wire, name)
    return typeof value === 'string' ? value.trim() || undefined : undefined
  }
  const id = idOf(wire.id)
  const lat = numberOf(wire.lat)
  const lng = numberOf(wire.lng)
  const name = text('name')
  const city = text('city')
  const label = text('label') ?? name ?? city
  if (!id || !label || lat === null || lng === null) return []
  return [{id, kind: text('kind') ?? 'other', name, label, city, lat, lng}]
}

export async function readSavedPlaces(): Promise<SavedPlace[]> {
  const {places} = unwrap(await orNothing(getMirvakApiClient().get(PATH)), orNone(readWire)) ?? {}
  return Array.isArray(places) ? places.flatMap(savedPlaceOf) : []
}

export async function savePlace(place: NewSavedPlace): Promise<void> {
  unwrap(await getMirvakApiClient().post(PATH, place))
}
