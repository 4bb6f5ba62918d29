/*
 * Turns a playbook into draft answers and keeps the rooms in step with the kind of place.
 * `draftFieldsOf` reads the loosely shaped playbook into clean lines, and `withPlaybook` puts them
 * in the draft. The untouched rooms stay in `seedRooms`, and `roomsForPlace` derives the shown
 * ones from these each time, so changing the place back and forth loses nothing.
 */
import {getPlaybook, type Playbook} from '@/lib/business/api/playbooks'
import {plainTitle} from '@/lib/shop/listings/plain-title'
import {twoDigits} from '@/lib/strings/clock'
import {BLANK_DRAFT, type PlaceKind, type ProjectDraft, type RoomLine} from './draft'

type Filled = Pick<
  ProjectDraft,
  'rooms' | 'seedRooms' | 'offers' | 'priceCurrency' | 'checkIn' | 'checkOut' | 'instant'
>

/**
 * What isn't a number counts as 0 before the floor applies: "90" gives 90, and a missing capacity
 * with a floor of 1 gives 1.
 */
const atLeast = (least: number, value: unknown) => Math.max(least, Number(value) || 0)

/** "9:00:00" as "09:00". */
function clockTime(time: unknown, otherwise: string): string {
  // Seconds are ignored, but a third digit right after the minutes rules the time out. With no
  // match both parts are undefined, which leads to the fallback, as 24:00 and 12:60 do.
  const [, hours, minutes] = /^\s*(\d{1,2}):(\d{2})(?!\d)/.exec(String(time ?? '')) ?? []
  return minutes && Number(hours) < 24 && Number(minutes) < 60
    ? `${twoDigits(hours)}:${minutes}`
    : otherwise
}

/** The physical rooms of a playbook that serve a kind of room. */
export const roomsServing = (resources: Playbook['resources'], key: string) =>
  (Array.isArray(resources) ? resources : []).filter(
    ({kind, skills}) => kind === 'room' && Array.isArray(skills) && skills.includes(key),
  )

/** What a ready-made business answers in a draft. */
export function draftFieldsOf(playbook: Playbook): Filled {
  const services = Array.isArray(playbook.services) ? playbook.services : []
  const nights = services.filter(({bookingUnit}) => bookingUnit === 'night')
  const rooms = nights.map(({key = '', title = '', capacity, price}) => ({
    key: String(key),
    title: plainTitle(String(title)),
    guests: atLeast(1, capacity),
    take: atLeast(0, price),
    rooms: atLeast(1, roomsServing(playbook.resources, String(key)).length),
    seeded: true,
  }))
  // Whatever isn't sold by the night becomes an offer, switched on from the start.
  const offers = services
    .filter(service => !nights.includes(service))
    .map(({key = '', title = '', price, durationMinutes}) => ({
      key: String(key),
      title: String(title),
      take: atLeast(0, price),
      minutes: atLeast(0, durationMinutes),
      on: true,
    }))
  // A draft has one set of times and one way to confirm, so a single service decides: the first
  // night one, else the first of all. With no services the blank draft's times hold, and bookings
  // are instant.
  const timed = nights[0] ?? services[0]
  const currency = playbook.defaultCurrency
  return {
    rooms,
    seedRooms: rooms,
    offers,
    priceCurrency: typeof currency === 'string' && currency ? currency.toUpperCase() : null,
    checkIn: clockTime(timed?.checkInTime, BLANK_DRAFT.checkIn),
    checkOut: clockTime(timed?.checkOutTime, BLANK_DRAFT.checkOut),
    instant: timed?.confirmationMode !== 'manual',
  }
}

export const draftFromPlaybook = async (key: string) => draftFieldsOf(await getPlaybook(key))

/** What rooms are called, by the kind of place. */
export interface RoomWords {
  apartment: string
  house: string
  privateRoom: string
  tent: string
  familyTent: string
}

/** The playbook's rooms as they are in such a place. */
export function roomsForPlace(
  placeKind: PlaceKind | null,
  seeds: RoomLine[],
  words: RoomWords,
): RoomLine[] {
  const standard = seeds.find(({key}) => key === 'standard-room')
  const family = seeds.find(({key}) => key === 'family-room')
  if (!standard) return seeds.filter(({key}) => key !== 'dorm-bed')
  // `||` rather than `??`, so that a family room priced at 0 also falls back to 1.6 times the
  // standard take: 300 gives 480.
  const forFamily = family?.take || Math.round(standard.take * 1.6)
  switch (placeKind) {
    case 'apartment':
      return [{...standard, title: words.apartment, guests: 4, rooms: 1, take: forFamily}]
    case 'house':
      return [{...standard, title: words.house, guests: 6, rooms: 1, take: forFamily}]
    case 'room':
      return [{...standard, title: words.privateRoom, guests: 2, rooms: 1}]
    case 'camp': {
      // Tents keep the standard take, and the family tent its own; the 1.6 estimate isn't used
      // here.
      const tents = {...standard, title: words.tent, guests: 2, rooms: 3}
      return family ? [tents, {...family, title: words.familyTent, guests: 4, rooms: 1}] : [tents]
    }
    // Also covers a place kind that isn't chosen yet. Seeds other than the standard and family
    // rooms are dropped.
    default:
      return family ? [standard, family] : [standard]
  }
}

/** The draft after its playbook has come. */
export const withPlaybook = (
  draft: ProjectDraft,
  playbook: string,
  fields: Filled,
  words: RoomWords,
): ProjectDraft => ({
  ...draft,
  ...fields,
  playbook,
  roomsEdited: false,
  rooms: roomsForPlace(draft.placeKind, fields.seedRooms, words),
})

/** Another kind of place has other rooms, unless the owner has said which. */
export const withPlaceKind = (
  draft: ProjectDraft,
  placeKind: PlaceKind,
  words: RoomWords,
): ProjectDraft => ({
  ...draft,
  placeKind,
  rooms: draft.roomsEdited ? draft.rooms : roomsForPlace(placeKind, draft.seedRooms, words),
})
