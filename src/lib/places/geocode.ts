import {i18n} from '@lingui/core'
import {fetchWithin} from '@/base/fetch-within'
import {latinName, readableName} from '@/base/place-names'
import {asWritten} from '@/base/values'
import {setting} from '@/env/settings'
import {countsAsSearch} from '@/lib/strings/limits'
import {addressLine} from '@/lib/strings/text'

/** An open geocoder that speaks the Photon search API. */
const GEOCODER_URL = setting('GEOCODER_URL')

export interface Point {
  lat: number
  lng: number
}

/** Where a map opens for who has said nothing of where they are. */
export const RABAT: Point = {lat: 34.02, lng: -6.83}

export interface PlaceHit extends Point {
  id: string
  name: string
  /** What tells it from others of its name. */
  sub: string
  /** All of it in one line. */
  label: string
  city?: string
  latinName?: string
  latinCity?: string
  /** A town or a part of one, rather than an address. */
  area: boolean
  countryCode?: string
}

/** "area": towns and their parts. */
type Scope = 'address' | 'area'

interface SearchOptions {
  scope?: Scope
  limit?: number
  near?: Point
  signal?: AbortSignal
}

const LIMIT = 6
const MOST = 12
const NEAR_KM = 150
/** There are points without a house or a road next to them. */
const WITHIN_KM = 20
const READ_ARABIC = ['ar', 'fa', 'ur']
/** The languages in which the geocoder can answer. */
const ANSWERS = ['en', 'fr', 'de']
const AREA_LAYERS = ['city', 'district', 'locality', 'county', 'state']
const TOWN_LIKE = [
  'city',
  'town',
  'municipality',
  'state',
  'province',
  'region',
  'county',
  'island',
  'archipelago',
  'country',
]

/** Places for what somebody types, the close ones first. Never fails: no answer is no places. */
export const searchPlaces = (typed: string, options: SearchOptions = {}): Promise<PlaceHit[]> =>
  findPlaces(typed, options).catch(() => [])

/** The same for who tells people why there are none: it fails when the geocoder does. */
export async function findPlaces(typed: string, options: SearchOptions = {}): Promise<PlaceHit[]> {
  const {scope = 'address', near, signal} = options
  // An Arabic comma would be part of a name to it.
  const text = typed.trim().replaceAll('،', ',')
  if (!countsAsSearch(text)) return []
  const limit = Math.min(MOST, Math.max(1, options.limit ?? LIMIT))
  const language = i18n.locale.split('-')[0]!
  const features = await ask(`api/?${queryFor(text, {scope, limit, near, language})}`, signal)
  const readsArabic = READ_ARABIC.includes(language)
  const places = features.flatMap(feature => readPlace(feature, scope, readsArabic) ?? [])
  return inOrder(withoutRepeats(places), scope, near).slice(0, limit)
}

function queryFor(
  text: string,
  {scope, limit, near, language}: {scope: Scope; limit: number; near?: Point; language: string},
) {
  const area = scope === 'area'
  const asked: [name: string, value: string | number][] = [
    ['q', text],
    // Repeats and what nobody can read are dropped from the answer.
    ['limit', Math.min(15, limit + 4)],
  ]
  if (ANSWERS.includes(language)) asked.push(['lang', language])
  if (near) asked.push(['lat', near.lat], ['lon', near.lng])
  if (near && area) asked.push(['zoom', 7])
  if (area) asked.push(...AREA_LAYERS.map(layer => ['layer', layer] as [string, string]))
  return asked.map(([name, value]) => `${name}=${encodeURIComponent(value)}`).join('&')
}

/** The closest house or road. Never fails: nothing where nobody knows one. */
async function closestTo({lat, lng}: Point): Promise<unknown> {
  const asked = ask(`reverse?lat=${lat}&lon=${lng}&radius=${WITHIN_KM}&limit=1`)
  return (await asked.catch(() => []))[0]
}

/** The country in which a point lies. Never fails. */
export async function countryAt(point: Point): Promise<string | undefined> {
  const found = (await closestTo(point)) as Feature | undefined
  return asWritten(found?.properties?.countrycode) || undefined
}

/** The town in which a point lies, in Latin letters where it has a name in them. Never fails. */
export async function cityAt(point: Point): Promise<string | undefined> {
  const place = readPlace(await closestTo(point), 'address', false)
  return place?.latinCity ?? place?.city
}

async function ask(query: string, signal?: AbortSignal): Promise<unknown[]> {
  const read = async (reply: Response) => {
    if (!reply.ok) throw new Error(`HTTP ${reply.status}`)
    return reply.json()
  }
  const answer = await fetchWithin(`${GEOCODER_URL}/${query}`, read, {signal})
  return Array.isArray(answer?.features) ? answer.features : []
}

interface Feature {
  geometry?: {coordinates?: unknown} | null
  properties?: Record<string, unknown> | null
}

/** The parts in their order, each once, without those that are said elsewhere. */
function joined(parts: (string | undefined)[], said: string[] = [], most?: number): string {
  const taken = new Set(said.map(part => part.toLowerCase()))
  const kept = parts
    .map(part => part?.trim() ?? '')
    .filter(part => {
      const isNew = part !== '' && !taken.has(part.toLowerCase())
      taken.add(part.toLowerCase())
      return isNew
    })
  return addressLine(kept.slice(0, most))
}

function readPlace(found: unknown, scope: Scope, readsArabic: boolean): PlaceHit | undefined {
  const {geometry, properties} = (found ?? {}) as Feature
  const [lng, lat]: unknown[] = Array.isArray(geometry?.coordinates) ? geometry.coordinates : []
  if (!isNumber(lat) || !isNumber(lng)) return undefined
  const raw = (key: string) => asWritten(properties?.[key])
  const read = (key: string) => readableName(raw(key), readsArabic)

  const isTown = raw('type') === 'city' || TOWN_LIKE.includes(raw('osm_value'))
  const street = [read('street'), raw('housenumber')].filter(Boolean).join(' ')
  const town = read('city')
  const [district, locality, country] = ['district', 'locality', 'country'].map(read)
  const name = read('name') || street || (isTown && town) || district || locality
  if (!name) return undefined

  const isArea = scope === 'area'
  const parts = isArea
    ? [isTown ? '' : town, read('county'), read('state'), country]
    : [street, district, locality, town, country]
  const line = isArea ? [name, isTown ? '' : town] : [name, street, district, town]
  const latin = latinName(raw('name'))
  return {
    id: raw('osm_type') + raw('osm_id') || `${lat},${lng}`,
    name,
    sub: joined(parts, [name], 3),
    label: joined(line) || name,
    city: (isTown ? name : town) || undefined,
    latinName: latin ?? (street || undefined),
    latinCity: isTown ? latin : latinName(raw('city')),
    area: isTown || ['district', 'locality'].includes(raw('type')),
    lat,
    lng,
    countryCode: raw('countrycode').toUpperCase() || undefined,
  }
}

const isNumber = (value: unknown): value is number => Number.isFinite(value)

function withoutRepeats(places: PlaceHit[]) {
  const seen = new Set<string>()
  return places.filter(({name, sub}) => {
    const key = `${name}|${sub}`.toLowerCase()
    return !seen.has(key) && seen.add(key)
  })
}

function inOrder(places: PlaceHit[], scope: Scope, near?: Point) {
  const rank = (place: PlaceHit) => {
    if (scope === 'area' && place.city !== place.name) return 2
    return near && kmBetween(near, place) <= NEAR_KM ? 0 : 1
  }
  return places.toSorted((a, b) => rank(a) - rank(b))
}

const KM_PER_DEGREE = 111.32

function kmBetween(a: Point, b: Point) {
  const middle = ((a.lat + b.lat) / 2) * (Math.PI / 180)
  return Math.hypot((b.lng - a.lng) * Math.cos(middle), b.lat - a.lat) * KM_PER_DEGREE
}
