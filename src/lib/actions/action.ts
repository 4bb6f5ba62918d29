import {flag, id, number, or, row, text} from '@/atproto/lexicon/read'
import type {Nights} from '@/lib/stays/nights'

export type ActionVerb = 'stay' | 'eat' | 'ride' | 'do' | 'topic'
export type SlotName = 'what' | 'where' | 'from' | 'guests' | 'at' | 'nights' | 'span'

export interface ActionPlace {
  name: string
  /** "here", "world", "saved:…", or the id of a picked place; absent for a name that was only typed. */
  id?: string
  city?: string
  lat?: number
  lng?: number
  kind?: string
  asTyped?: true
  /** A real place was picked, not a town. */
  specific?: true
  phone?: string
  /** The words from which the assistant found it. */
  said?: string
  /** Its time zone, where that is known without the map. */
  zone?: string
}

export const readActionPlace = row<ActionPlace>({
  name: or(text, ''),
  id,
  city: text,
  lat: number,
  lng: number,
  kind: text,
  asTyped: flag,
  specific: flag,
  phone: text,
  said: text,
  zone: text,
})

/** As soon as possible, or an instant in UTC. */
export type ActionWhen = {now: true; iso?: undefined} | {iso: string; now?: undefined}

interface SlotValues {
  what: string
  where: ActionPlace
  from: ActionPlace
  guests: number
  at: ActionWhen
  nights: Nights
  span: string
}

/** `weak` marks what the system guessed. */
export interface ActionSlot<T = unknown> {
  value: T
  weak: boolean
}
export type ActionSlots = {[Name in SlotName]?: ActionSlot<SlotValues[Name]>}

/** What the user sets out to do, as a sentence whose words are slots. */
export interface SentenceAction {
  key: ActionVerb
  slots: ActionSlots
  /** The slot whose picker is open. With "want" the whole sentence can become another. */
  editing: SlotName | 'want' | null
  /** It belongs to an explore tab. */
  inTab: boolean
  /** Something was said of these that nobody could read. They are asked for, and never guessed. */
  asks?: readonly SlotName[]
  /** The assistant's tool session that waits for the outcome. */
  session?: string
  done?: {id: string; label: string}
}

/** The slots that each verb's sentence asks for. */
export const REQUIRED: Record<ActionVerb, readonly SlotName[]> = {
  stay: ['where', 'nights', 'guests'],
  eat: ['what', 'from', 'at'],
  ride: ['from', 'where', 'at'],
  do: ['what', 'where', 'span'],
  topic: ['what', 'where', 'span'],
}

export const MEALS = [
  'meal:breakfast',
  'meal:lunch',
  'meal:dinner',
  'meal:snack',
  'meal:late',
] as const
export const DO_KINDS = ['do:outdoors', 'do:culture', 'do:music', 'do:sport', 'do:family'] as const
/** Whatever there is to do. */
export const DO_ALL = 'do:all'

/** Whether a slot is to be asked for, although it could be done without. */
export const isAsked = ({asks, slots}: Pick<SentenceAction, 'asks' | 'slots'>, name: SlotName) =>
  !slots[name] && asks?.includes(name) === true

/** As many as sleep there while nobody has said. */
export const GUESTS = 2

export const WORLD: ActionPlace = {id: 'world', name: ''}
export const townPlace = (city: string): ActionPlace => ({name: city, city})

/** The town that a sentence is about; none when it is about everywhere. */
export const townOf = ({where}: ActionSlots): string | undefined =>
  where && where.value.id !== WORLD.id ? where.value.city || where.value.name : undefined
