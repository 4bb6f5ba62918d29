import {number, row, text} from '@/atproto/lexicon/read'
import {readActionPlace} from '@/lib/actions/action'
import type {Point} from '@/lib/places/geocode'
import type {ActionPlace} from './action'

/** What an account chose before, for its next sentences. */
export interface ActionMemory {
  stay?: {where?: ActionPlace; guests?: number}
  ride?: {where?: ActionPlace}
  eat?: {what?: string}
  do?: {what?: string; where?: ActionPlace}
}

export const readMemory = row<ActionMemory>({
  stay: row({where: readActionPlace, guests: number}),
  ride: row({where: readActionPlace}),
  eat: row({what: text}),
  do: row({what: text, where: readActionPlace}),
})

const VERBS = ['stay', 'ride', 'eat', 'do'] as const

/** The later choices laid over the earlier ones. */
export const joinMemories = (old: ActionMemory, next: ActionMemory): ActionMemory =>
  Object.fromEntries(VERBS.map(verb => [verb, {...old[verb], ...next[verb]}]))

/** A place as it is remembered: without how it was found. */
export function keptPlace({said: _, phone: __, ...place}: ActionPlace): ActionPlace {
  return place
}

/** A remembered place today. "Here" has moved on with the phone, or is nowhere. */
export function placeToday(place?: ActionPlace, point?: Point | null): ActionPlace | undefined {
  if (place?.id !== 'here') return place
  return point ? {...place, city: undefined, ...point} : undefined
}
