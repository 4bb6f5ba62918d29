/*
 * Turns the values in a sentence's slots into translated words. Fixed values are looked up in
 * tables of message descriptors, which are translated only when a word is asked for, so the
 * language in use then counts. Times and nights are worded by their distance in days from the
 * `now` that the caller passes. `askWord` fills the gap where a slot has no value yet.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {formatBookingDate, formatBookingTime} from '@/lib/bookings/when'
import {daysBetween, localDateKey} from '@/lib/days'
import {countNights, dayWord, type Nights} from '@/lib/stays/nights'
import type {ActionPlace, ActionWhen, SlotName} from './action'

type Translate = (message: MessageDescriptor) => string

/** In a sentence ("eat dinner"), and alone as a choice. */
const WHATS: Record<string, [inSentence: MessageDescriptor, alone: MessageDescriptor]> = {
  'meal:breakfast': [msg({message: 'breakfast', context: 'Eat …'}), msg`Breakfast`],
  'meal:lunch': [msg({message: 'lunch', context: 'Eat …'}), msg`Lunch`],
  'meal:dinner': [msg({message: 'dinner', context: 'Eat …'}), msg`Dinner`],
  'meal:snack': [msg({message: 'a snack', context: 'Eat …'}), msg`A snack`],
  'meal:late': [msg({message: 'something late', context: 'Eat …'}), msg`Something late`],
  'do:all': [msg({message: 'something', context: 'Do …'}), msg`Anything`],
  'do:outdoors': [msg({message: 'something outdoors', context: 'Do …'}), msg`Outdoors`],
  'do:culture': [msg({message: 'something cultural', context: 'Do …'}), msg`Culture`],
  'do:music': [msg({message: 'something with music', context: 'Do …'}), msg`Music`],
  'do:sport': [msg({message: 'some sport', context: 'Do …'}), msg`Sport`],
  'do:family': [
    msg({message: 'something with the children', context: 'Do …'}),
    msg`With the children`,
  ],
}

export function whatWord(translate: Translate, what: string, alone: boolean): string {
  // `Object.hasOwn` keeps a value such as 'constructor' from finding something inherited from the
  // object's prototype. A value without an entry is returned as it is, untranslated.
  const words = Object.hasOwn(WHATS, what) ? WHATS[what] : undefined
  return words ? translate(words[alone ? 1 : 0]) : what
}

const SPANS: Record<string, MessageDescriptor> = {
  today: msg({message: 'today', context: 'In a sentence'}),
  tonight: msg({message: 'tonight', context: 'In a sentence'}),
  tomorrow: msg({message: 'tomorrow', context: 'In a sentence'}),
  weekend: msg({message: 'this weekend', context: 'In a sentence'}),
  week: msg({message: 'this week', context: 'In a sentence'}),
  month: msg({message: 'this month', context: 'In a sentence'}),
  any: msg({message: 'any time', context: 'In a sentence'}),
}

export const spanWord = (translate: Translate, span: string): string =>
  Object.hasOwn(SPANS, span) ? translate(SPANS[span]!) : span

const SPOTS: Record<string, MessageDescriptor> = {
  here: msg({message: 'here', context: 'In a sentence'}),
  world: msg({message: 'anywhere', context: 'In a sentence'}),
  home: msg({message: 'home', context: 'A place, in a sentence'}),
  work: msg({message: 'work', context: 'A place, in a sentence'}),
}

export function placeWord(translate: Translate, {id, name, kind, city}: ActionPlace): string {
  // 'here' and 'world' are worded by their id even if the place has a name. Otherwise a name wins,
  // and only a nameless place is looked up by its kind: kind 'home' without a name reads "home",
  // but with the name "Grandma" it reads "Grandma".
  const spot = id === 'here' || id === 'world' ? id : name ? undefined : kind
  if (spot && Object.hasOwn(SPOTS, spot)) return translate(SPOTS[spot]!)
  return name || city || kind || ''
}

export function whenWord(translate: Translate, locale: string, at: ActionWhen, now: Date): string {
  if (!at.iso) return translate(msg({message: 'now', context: 'In a sentence'}))
  const time = formatBookingTime(at.iso, locale)
  // Counts days, not hours: at 23:30 a time of 00:30 is one day ahead and reads "tomorrow at …",
  // though it is an hour away. A day in the past gives a negative number and falls through to the
  // full date.
  const days = daysBetween(localDateKey(now), localDateKey(new Date(at.iso)))
  if (days === 0) return translate(msg({message: `at ${time}`, comment: 'An hour of today'}))
  if (days === 1) return translate(msg`tomorrow at ${time}`)
  const day = formatBookingDate(at.iso, locale)
  return translate(msg({message: `${day} at ${time}`, comment: 'A day and an hour'}))
}

/** Within a week they go by the names of their days, which begin anew then. */
export function isThisWeek({from, to}: Nights, now: Date): boolean {
  const today = localDateKey(now)
  // Both ends must lie within today and the six days after it, or a weekday would be ambiguous. On
  // a Monday, nights until Sunday pass with 6; nights until the next Monday give 7 and fail, since
  // that day has the same name as today.
  return daysBetween(today, from) >= 0 && daysBetween(today, to) < 7
}

/** Nights as part of a sentence: "tonight", "from Friday to Sunday". */
export function staySpanWord(
  translate: Translate,
  locale: string,
  nights: Nights,
  now: Date,
): string {
  const today = localDateKey(now)
  const ahead = daysBetween(today, nights.from)
  // A single night gets its own word only today or tomorrow. One that starts later goes on to the
  // "from … to …" forms below.
  if (countNights(nights) === 1) {
    if (ahead === 0) return spanWord(translate, 'tonight')
    if (ahead === 1) return translate(msg`tomorrow night`)
  }
  if (isThisWeek(nights, now)) {
    const [from, to] = [nights.from, nights.to].map(day => dayWord(locale, day, 'weekday'))
    return translate(msg({message: `from ${from} to ${to}`, context: 'Days of the week'}))
  }
  const [from, to] = [nights.from, nights.to].map(day => dayWord(locale, day))
  return translate(msg({message: `from ${from} to ${to}`, context: 'Dates'}))
}

/**
 * The number picks the plural form and replaces the #. Both English forms are alike, but other
 * languages can need different ones.
 */
export const guestsWord = (translate: Translate, guests: number): string =>
  translate(
    msg({
      message: plural(guests, {one: 'for #', other: 'for #'}),
      context: 'Sleep in …',
      comment: 'How many people',
    }),
  )

const WHAT = msg({message: 'what?', context: 'A gap in a sentence'})
const WHERE = msg({message: 'where?', context: 'A gap in a sentence'})
const WHEN = msg({message: 'when?', context: 'A gap in a sentence'})

/** Stands in a sentence where nothing is known yet. */
export function askWord(translate: Translate, slot: SlotName): string {
  // 'where' and 'from' both ask for a place and share a word; 'at', 'nights' and 'span' fall
  // through to WHEN.
  if (slot === 'what') return translate(WHAT)
  return translate(slot === 'where' || slot === 'from' ? WHERE : WHEN)
}
