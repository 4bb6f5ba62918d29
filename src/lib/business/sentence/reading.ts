import {type PlaceHit, searchPlaces} from '@/lib/places/geocode'
import {hearBusiness} from '@/lib/sentences/business'
import {nameIn} from '@/lib/sentences/names'
import type {Trade} from '@/lib/sentences/trades'
import {draftForKind, KIND_PLAYBOOKS, PLAIN_PLAYBOOK, type ProjectDraft} from '../draft/draft'
import {type RoomWords, withPlaceKind} from '../draft/playbook'
import {NAME_MAX, ROOMS_MAX} from '../limits'
import {type KindReading, kindOfLine} from './kind'

/** What a sentence says of a business, as far as it says it. */
export interface LineReading extends Partial<KindReading> {
  trade?: Trade
  name?: string
  town?: PlaceHit
  roomCount?: number
}

/** Reads a sentence such as "A riad called Dar Lina in Fez with 5 rooms". */
export async function readLine(line: string, signal?: AbortSignal): Promise<LineReading> {
  const {trade, rooms, places} = hearBusiness(line)
  return {
    ...kindOfLine(line),
    trade: trade?.value,
    name: nameIn(line),
    roomCount: rooms?.value,
    town: await townIn(
      places.map(({value}) => value),
      signal,
    ),
  }
}

/** Lower case, without accents. */
const folded = (text = '') => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase().trim()

async function townIn(
  places: readonly string[],
  signal?: AbortSignal,
): Promise<PlaceHit | undefined> {
  for (const words of places) {
    const hits = await searchPlaces(words, {scope: 'area', signal})
    const found = hits.find(hit =>
      [hit.name, hit.latinName].some(name => folded(name) === folded(words)),
    )
    if (found) return found
  }
  return undefined
}

/** The draft with what a sentence says; the rest of it stays. */
export function withReading(
  draft: ProjectDraft,
  {kind, placeKind, trade, name, town, roomCount}: LineReading,
  words: RoomWords,
): ProjectDraft {
  let next = {...(kind ? draftForKind(draft, kind) : draft)}
  if (placeKind) next = withPlaceKind(next, placeKind, words)
  // Whoever has said what they do is not asked for it.
  if (kind === 'shop') next.playbook = trade?.playbook ?? next.playbook ?? KIND_PLAYBOOKS.shop[0]!
  if (kind === 'services') next = withTrade(next, trade?.playbook)
  if (name) next.name = name.slice(0, NAME_MAX)
  if (town) {
    const {address = '', offered, country = null} = draft.place ?? {}
    next.place = {
      city: town.latinCity || town.city || town.name,
      address: offered ? '' : address,
      country: town.countryCode ?? country,
      lat: town.lat,
      lng: town.lng,
      sure: true,
    }
  }
  if (roomCount && next.rooms.length) next = withRoomCount(next, roomCount)
  return next
}

/** A trade with its usual offers, or with none where no playbook has them. */
function withTrade(draft: ProjectDraft, usual?: string): ProjectDraft {
  const playbook = usual ?? PLAIN_PLAYBOOK
  const ownOffers = usual === undefined
  const isSame = draft.playbook === playbook && draft.ownOffers === ownOffers
  return isSame ? draft : {...draft, playbook, ownOffers, offers: []}
}

/** So many rooms in all: one of each kind, and the rest of the first one. */
export function withRoomCount(draft: ProjectDraft, count: number): ProjectDraft {
  let left = Math.max(1, Math.trunc(count))
  const kept = draft.rooms.slice(0, left)
  left -= kept.length
  const rooms = kept.map(room => {
    const more = Math.min(left, ROOMS_MAX - 1)
    left -= more
    return {...room, rooms: 1 + more}
  })
  return {...draft, rooms, roomsEdited: true}
}
