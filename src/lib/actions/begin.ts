import {shiftKey, ymdLocal} from '@/lib/days'
import type {Point} from '@/lib/places/geocode'
import {countNights, type Nights, tomorrowsNight} from '@/lib/stays/nights'
import {
  type ActionSlots,
  type ActionVerb,
  DO_ALL,
  GUESTS,
  type SentenceAction,
  type SlotName,
  townPlace,
  WORLD,
} from './action'
import {type ActionMemory, placeToday} from './memory'

interface Known {
  memory: ActionMemory
  /** The town that the account is in. */
  city?: string
  point: Point | null
}

function mealOf(date: Date): string {
  const hour = date.getHours()
  if (hour < 5 || hour >= 22) return 'meal:late'
  if (hour < 11) return 'meal:breakfast'
  if (hour < 15) return 'meal:lunch'
  return hour < 18 ? 'meal:snack' : 'meal:dinner'
}

/** What can be said of a sentence before anybody has said it. */
function guess(verb: ActionVerb, {memory, city, point}: Known, now: Date): ActionSlots {
  const weak = <T>(value: T | undefined) =>
    value === undefined ? undefined : {value, weak: true as const}
  const town = city ? townPlace(city) : undefined
  const here = point ? {id: 'here', name: '', ...point} : undefined
  const soon = weak({now: true} as const)
  switch (verb) {
    case 'stay':
      return {
        where: weak(placeToday(memory.stay?.where, point) ?? town),
        nights: weak(tomorrowsNight(now)),
        guests: weak(memory.stay?.guests ?? GUESTS),
      }
    case 'eat':
      return {what: weak(memory.eat?.what ?? mealOf(now)), from: weak(here), at: soon}
    case 'ride':
      // Who once rode to where they were does not ride from here to here.
      return {
        from: weak(here),
        where: weak(memory.ride?.where?.id === 'here' ? undefined : memory.ride?.where),
        at: soon,
      }
    case 'do':
      return {
        what: weak(memory.do?.what ?? DO_ALL),
        where: weak(placeToday(memory.do?.where, point) ?? town),
        span: weak('today'),
      }
    case 'topic':
      return {where: weak(WORLD), span: weak('week')}
  }
}

/** A new sentence: what is given, and a guess for the rest. What is given without a value stays open. */
export function newAction(
  key: ActionVerb,
  given: ActionSlots,
  known: Known,
  inTab: boolean,
  now = new Date(),
): SentenceAction {
  const guessed = Object.entries({...guess(key, known, now), ...given})
  const slots: ActionSlots = Object.fromEntries(guessed.filter(([, slot]) => slot))
  const asks = (Object.keys(given) as SlotName[]).filter(name => !given[name])
  return {key, slots, editing: null, inTab, ...(asks.length && {asks})}
}

/** As many nights, from tonight on. */
function nightsFrom(today: string, nights: Nights): Nights {
  return {from: today, to: shiftKey(today, Math.max(1, countNights(nights)))}
}

/**
 * A sentence that has waited, as it holds now: an hour that is over becomes "now", and nights that began
 * before today begin tonight.
 */
export function upToDate(action: SentenceAction, now = new Date()): SentenceAction {
  const {at, nights} = action.slots
  if (action.done) return action
  const today = ymdLocal(now)
  const late: ActionSlots = {}
  if (at?.value.iso && !(Date.parse(at.value.iso) > now.getTime())) {
    late.at = {value: {now: true}, weak: true}
  }
  if (nights && nights.value.from < today) {
    late.nights = {value: nightsFrom(today, nights.value), weak: true}
  }
  const isLate = late.at || late.nights
  return isLate ? {...action, slots: {...action.slots, ...late}} : action
}
