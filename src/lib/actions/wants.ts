/*
 * Decides what a user can turn a sentence into and what is kept of it. A want is a verb with an
 * optional kind; `wantsFrom` lists the choices and `isCurrentWant` tells which of them the
 * sentence already shows. On a switch, `carrySlots` copies the filled slots that the new verb
 * requires, then derives nights from a span or a span from nights where the old sentence had only
 * the other.
 */
import {shiftKey, ymdLocal} from '@/lib/days'
import type {Nights} from '@/lib/stays/nights'
import {
  type ActionSlots,
  type ActionVerb,
  DO_ALL,
  DO_KINDS,
  MEALS,
  REQUIRED,
  type SentenceAction,
  type SlotName,
  WORLD,
} from './action'

/** What the user can switch a sentence to. */
export interface Want {
  verb: ActionVerb
  what?: string
}

/**
 * Only the verb in use opens up into its kinds: from 'eat' each of the meals is offered but a
 * single 'do', and the other way round.
 */
export function wantsFrom(verb: ActionVerb): Want[] {
  const of = (wanted: ActionVerb, kinds: readonly string[]) =>
    kinds.map(what => ({verb: wanted, what}))
  return [
    {verb: 'stay'},
    ...of('eat', verb === 'eat' ? MEALS : ['meal:snack']),
    {verb: 'ride'},
    ...of('do', verb === 'do' ? DO_KINDS : [DO_ALL]),
  ]
}

export const isCurrentWant = ({key, slots}: SentenceAction, {verb, what}: Want) =>
  key === verb && (!what || slots.what?.value === what)

/** What somebody may want at this hour. */
export function openingVerb(date: Date): ActionVerb {
  const hour = date.getHours()
  if (hour < 5 || hour >= 22) return 'stay'
  return hour >= 15 && hour < 18 ? 'do' : 'eat'
}

const CARRIED: readonly SlotName[] = ['where', 'from', 'guests', 'at', 'nights', 'span']

/** The slots that a sentence begins with when the user switches to it from another one. */
export function carrySlots(old: ActionSlots, verb: ActionVerb, what?: string): ActionSlots {
  const needed = REQUIRED[verb]
  // Nobody sleeps anywhere in the world, or rides there.
  const isCarried = (name: SlotName) =>
    needed.includes(name) &&
    old[name] !== undefined &&
    (name !== 'where' || verb === 'topic' || old.where?.value.id !== WORLD.id)
  const slots: ActionSlots = Object.fromEntries(
    CARRIED.filter(isCarried).map(name => [name, old[name]]),
  )
  const today = ymdLocal(new Date())
  // Runs after the copying, so a span that was carried over wins over one derived from the nights.
  if (needed.includes('span') && !slots.span && old.nights) {
    slots.span = {value: spanOf(old.nights.value, today), weak: true}
  }
  const nights = old.span && nightsOf(old.span.value, today)
  if (needed.includes('nights') && !slots.nights && nights) {
    slots.nights = {value: nights, weak: true}
  }
  if (what) slots.what = {value: what, weak: false}
  return slots
}

function spanOf({from}: Nights, today: string) {
  if (from === today) return 'tonight'
  return from === shiftKey(today, 1) ? 'tomorrow' : 'weekend'
}

function nightsOf(span: string, today: string): Nights | undefined {
  // 'tomorrow' gives the night from today + 1 to today + 2. A span like 'week' has no entry, so
  // the nights stay unfilled.
  const first = {today: 0, tonight: 0, tomorrow: 1}[span]
  if (first === undefined) return
  return {from: shiftKey(today, first), to: shiftKey(today, first + 1)}
}
