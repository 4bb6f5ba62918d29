import {guestsOf} from './guests'
import {type NightSpan, type NightsContext, nightsOf} from './nights'
import {atOf} from './time'

/** What somebody said is never a guess. */
const said = <T>(value: T) => ({value, weak: false})
type Said<T> = ReturnType<typeof said<T>>

export interface SaidSlots {
  nights?: Said<NightSpan>
  guests?: Said<number>
  at?: Said<{now: true; iso?: undefined} | {iso: string; now?: undefined}>
}

/** The slots of a sentence that the words fill; null when there are none. */
export function parseAction(
  actionKey: string,
  text: string,
  context: NightsContext = {},
  now = new Date(),
): SaidSlots | null {
  const slots: SaidSlots = {}
  if (actionKey === 'stay') {
    const nights = nightsOf(text, now, context)
    const guests = guestsOf(text)
    if (nights) slots.nights = said({from: nights.from, to: nights.to})
    if (guests) slots.guests = said(guests.guests)
  }
  if (actionKey === 'ride' || actionKey === 'eat') {
    const at = atOf(text, now)
    if (at) slots.at = said(at.now ? {now: true} : {iso: at.iso})
  }
  return Object.keys(slots).length ? slots : null
}
