import type {
  Playbook,
  PlaybookItem,
  PlaybookRequest,
  PlaybookResult,
  PlaybookSlot,
} from '@/lib/business/api/playbooks'
import type {ProjectDraft, RoomLine} from '../draft/draft'
import {roomsServing} from '../draft/playbook'

const FIRST_SEED = 'standard-room'
const NO_NAME = 'Room'

/** A room whose name was emptied keeps the one that it came with. */
const namedRooms = ({rooms, seedRooms}: ProjectDraft) =>
  rooms.map(room => {
    const seed = seedRooms.find(({key}) => key === room.key)
    return {...room, title: room.title.trim() || seed?.title || NO_NAME}
  })

function itemsOf(draft: ProjectDraft, playbook: Playbook): PlaybookItem[] {
  const services = Array.isArray(playbook.services) ? playbook.services : []
  if (draft.kind !== 'stay' && draft.ownOffers) {
    const keys = services.flatMap(({key}) => key ?? [])
    const like = keys[0] ?? ''
    return [
      ...keys.map(key => ({key, remove: true as const})),
      ...draft.offers
        .filter(({on}) => on)
        .map(({key, title, take}) => ({
          key,
          kind: 'service' as const,
          title: title.trim(),
          capacity: 1,
          take,
          like,
        })),
    ]
  }
  if (draft.kind !== 'stay')
    return draft.offers.map(({key, take, on}) => (on ? {key, take} : {key, remove: true}))
  const dropped = services.flatMap(({key = '', bookingUnit}) =>
    bookingUnit === 'night' && !draft.rooms.some(room => room.key === key) ? key : [],
  )
  const like = draft.seedRooms[0]?.key ?? FIRST_SEED
  return [
    ...dropped.map(key => ({key, remove: true as const})),
    ...namedRooms(draft).map(({key, title, guests: capacity, take, seeded}) =>
      seeded
        ? {key, title, capacity, take}
        : {key, kind: 'service' as const, title, capacity, take, like},
    ),
  ]
}

/** The rooms of a place one by one, each under a name of its own. */
export function roomSlots(resources: Playbook['resources'], rooms: RoomLine[]): PlaybookSlot[] {
  const taken = new Set<string>()
  const free = (wanted: string) => {
    const base = wanted.trim() || NO_NAME
    let name = base
    for (let count = 2; taken.has(name.toLowerCase()); count++) name = `${base} (${count})`
    taken.add(name.toLowerCase())
    return name
  }
  const hasOwner = Array.isArray(resources) && resources.some(({key}) => key === 'owner')
  return [
    ...(hasOwner ? [{key: 'owner'}] : []),
    ...rooms.flatMap(room => {
      const existing = roomsServing(resources, room.key)
      return Array.from({length: room.rooms}, (_, at): PlaybookSlot => {
        const name = free(room.rooms > 1 ? `${room.title} ${at + 1}` : room.title)
        const skills = [room.key]
        const key = existing[at]?.key
        return key ? {key, name, skills} : {name, kind: 'room', skills}
      })
    }),
  ]
}

interface Around {
  projectId: string
  timezone?: string
  /** The phone's, for a place without one. */
  country?: string
}

/** The playbook with the owner's own rooms, offers, prices and rules. */
export function playbookSetupOf(
  draft: ProjectDraft,
  playbook: Playbook,
  {projectId, timezone, country}: Around,
): PlaybookRequest {
  const isStay = draft.kind === 'stay'
  const {place, priceCurrency} = draft
  const more = {
    owner_timezone: timezone,
    currency: priceCurrency,
    description: draft.about.trim(),
    country: place?.country ?? country,
    city: place?.city.trim(),
  }
  return {
    playbook_key: draft.playbook!,
    project_id: projectId,
    shop_name: draft.name.trim(),
    price_mode: 'take',
    items: itemsOf(draft, playbook),
    booking_policy: {
      confirmation_mode: draft.instant ? 'auto' : 'manual',
      ...(isStay && {
        check_in_time: `${draft.checkIn}:00`,
        check_out_time: `${draft.checkOut}:00`,
      }),
    },
    ...Object.fromEntries(Object.entries(more).filter(([, value]) => value)),
    ...(isStay && {team_slots: roomSlots(playbook.resources, namedRooms(draft))}),
  }
}

export interface SetUp {
  /** What the store has now, when the backend tells. */
  rooms: number | null
  services: number | null
  complete: boolean
}

const countOf = (value: unknown) => {
  const count = typeof value === 'string' && value.trim() ? Number(value) : value
  return typeof count === 'number' && Number.isFinite(count) ? count : null
}

/** A request that went through may still have left out a part. */
export function setUpOf({kind, rooms, offers}: ProjectDraft, answer: PlaybookResult): SetUp {
  const {inventory, ledger} = answer
  const has = inventory ?? ledger?.inventory
  const counts = {rooms: countOf(has?.rooms), services: countOf(has?.services)}
  const failed = [ledger?.services, ledger?.resources, ledger?.products]
    .map(part => countOf(part?.failed) ?? 0)
    .reduce((sum, count) => sum + count, 0)
  const lacksRooms = kind === 'stay' && rooms.length > 0 && counts.rooms === 0
  const lacksServices = kind === 'services' && offers.some(({on}) => on) && counts.services === 0
  return {...counts, complete: failed === 0 && !lacksRooms && !lacksServices}
}
