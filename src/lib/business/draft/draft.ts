import {randomUUID} from '@/platform/random'
import type {ProjectKind} from '../kind'

export const PLACE_KINDS = [
  'riad',
  'guesthouse',
  'hotel',
  'apartment',
  'house',
  'room',
  'camp',
  'other',
] as const
export type PlaceKind = (typeof PLACE_KINDS)[number]

/** What a business of one's own making can do. */
export const DOINGS = ['bookings', 'catalog', 'menu', 'posts'] as const
export type Doing = (typeof DOINGS)[number]

/** One kind of room. `take` is what the owner gets a night. */
export interface RoomLine {
  key: string
  title: string
  guests: number
  take: number
  /** How many rooms of the kind there are. */
  rooms: number
  /** It comes from the playbook. */
  seeded: boolean
}

/** One thing that the playbook proposes to offer, and whether the owner does. */
export interface OfferLine {
  key: string
  title: string
  take: number
  minutes: number
  on: boolean
}

export interface DraftPlace {
  city: string
  address: string
  /** The street came with the town, and nobody typed it. */
  offered?: boolean
  country: string | null
  lat?: number
  lng?: number
  /** The town was picked from the places that were found. */
  sure: boolean
}

/** The answers of somebody who is setting up a business. */
export interface ProjectDraft {
  kind: ProjectKind | null
  name: string
  playbook: string | null
  placeKind: PlaceKind | null
  place: DraftPlace | null
  about: string
  /** The page shows the owner's posts. */
  postsHere: boolean
  does: Doing[]
  rooms: RoomLine[]
  /** The rooms as the playbook has them. */
  seedRooms: RoomLine[]
  /** The owner has changed the rooms: they no longer follow the kind of place. */
  roomsEdited: boolean
  offers: OfferLine[]
  /** No playbook has what they do: they say themselves what they offer. */
  ownOffers: boolean
  /** Of every amount in the draft. */
  priceCurrency: string | null
  /** "15:00" */
  checkIn: string
  checkOut: string
  /** Bookings are sure at once. */
  instant: boolean
  cover: string | null
  /** Goes out with each try to make the business, so that a lost answer makes no second one. */
  requestKey: string
}

export const BLANK_DRAFT: ProjectDraft = {
  kind: null,
  name: '',
  playbook: null,
  placeKind: null,
  place: null,
  about: '',
  postsHere: false,
  does: [],
  rooms: [],
  seedRooms: [],
  roomsEdited: false,
  offers: [],
  ownOffers: false,
  priceCurrency: null,
  checkIn: '15:00',
  checkOut: '11:00',
  instant: true,
  cover: null,
  requestKey: '',
}

/** The playbooks that fit a kind, the usual one first. */
export const KIND_PLAYBOOKS: Record<ProjectKind, readonly string[]> = {
  stay: ['stay'],
  services: ['salon', 'spa', 'freelancer', 'trades', 'automotive'],
  shop: ['ecommerce', 'creator'],
  food: ['restaurant'],
  page: [],
  custom: [],
}

/** What a service business is set up with when it offers only what its owner says. */
export const PLAIN_PLAYBOOK = 'freelancer'

export type WizardStep =
  | 'kind'
  | 'type'
  | 'name'
  | 'place'
  | 'rooms'
  | 'offer'
  | 'rules'
  | 'about'
  | 'does'
  | 'photo'
  | 'review'

const STEPS: Record<ProjectKind, readonly WizardStep[]> = {
  stay: ['kind', 'type', 'name', 'place', 'rooms', 'rules', 'photo', 'review'],
  services: ['kind', 'type', 'name', 'place', 'offer', 'rules', 'photo', 'review'],
  shop: ['kind', 'type', 'name', 'place', 'photo', 'review'],
  food: ['kind', 'name', 'place', 'photo', 'review'],
  page: ['kind', 'name', 'about', 'photo', 'review'],
  custom: ['kind', 'name', 'does', 'place', 'photo', 'review'],
}
const ONLY_KIND: readonly WizardStep[] = ['kind']

/** The questions that a kind of business asks, in their order. */
export const stepsFor = (kind: ProjectKind | null) => (kind ? STEPS[kind] : ONLY_KIND)

/** The draft as one of another kind: what only the old one asked for is gone. */
export function draftForKind(draft: ProjectDraft, kind: ProjectKind): ProjectDraft {
  if (draft.kind === kind) return draft
  return {
    ...draft,
    kind,
    playbook: null,
    placeKind: kind === 'stay' ? draft.placeKind : null,
    place: kind === 'page' ? null : draft.place,
    about: kind === 'page' ? draft.about : '',
    postsHere: kind === 'page' && draft.postsHere,
    does: kind === 'custom' ? draft.does : [],
    rooms: [],
    seedRooms: [],
    offers: [],
    ownOffers: false,
    roomsEdited: false,
    priceCurrency: null,
    requestKey: randomUUID(),
  }
}

export const townIsSure = (place: DraftPlace | null) => !!place?.sure && !!place.city.trim()

/** Whether everything that is to be sold has its price. */
export function draftPriced({kind, rooms, offers}: ProjectDraft): boolean {
  if (kind === 'stay') return rooms.length > 0 && rooms.every(room => room.take > 0)
  if (kind !== 'services') return true
  const offered = offers.filter(({on}) => on)
  return offered.length > 0 && offered.every(({take, title}) => take > 0 && title.trim() !== '')
}

/** Whether a question is answered well enough to go on. */
export function readyToLeave(step: WizardStep, draft: ProjectDraft): boolean {
  const {kind, place} = draft
  const isNamed = draft.name.trim() !== ''
  switch (step) {
    case 'kind':
      return kind !== null
    case 'type':
      return kind === 'stay' ? draft.placeKind !== null : draft.playbook !== null
    case 'name':
      return isNamed
    case 'place': {
      const isOptional = kind === 'shop' || kind === 'custom'
      return townIsSure(place) || (isOptional && !place?.city.trim())
    }
    case 'rooms':
    case 'offer':
      return draftPriced(draft)
    case 'review':
      return isNamed && draftPriced(draft)
    default:
      return true
  }
}

/** Prices are typed in the currency that is shown. Amounts of another one would be wrong: they are asked for. */
export function pricedIn(draft: ProjectDraft, currency: string): ProjectDraft {
  if (draft.priceCurrency === currency) return draft
  const priced = {...draft, priceCurrency: currency}
  if (draft.priceCurrency === null) return priced
  const unpriced = <Line extends {take: number}>(lines: Line[]) =>
    lines.map(line => ({...line, take: 0}))
  return {
    ...priced,
    rooms: unpriced(draft.rooms),
    seedRooms: unpriced(draft.seedRooms),
    offers: unpriced(draft.offers),
  }
}
