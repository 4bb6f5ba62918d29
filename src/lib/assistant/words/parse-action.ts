import {hearStay, hearTime} from '@/lib/sentences/hear'
import {hearMeal} from '@/lib/sentences/meals'
import type {DaysContext, NightSpan} from '@/lib/sentences/nights'

interface Said<T> {
  value: T
  /** Part of it was not said. */
  weak: boolean
}

/** A slot that is there without a value is open: something was said that nobody can read. */
interface SaidSlots {
  nights?: Said<NightSpan>
  guests?: Said<number>
  at?: Said<{now: true; iso?: undefined} | {iso: string; now?: undefined}>
}

interface Context extends DaysContext {
  /** What stands in the sentence already: a ride's places, a dish. */
  names?: string
}

/** The slots of a sentence that the words fill; null when there are none. */
export function parseAction(
  actionKey: string,
  text: string,
  context: Context = {},
  now = new Date(),
): SaidSlots | null {
  const slots: SaidSlots = {}
  if (actionKey === 'stay') {
    const {nights, people, isWhenOpen} = hearStay(text, now, context)
    if (nights) {
      const {from, to, isGuess = false} = nights.value
      slots.nights = {value: {from, to}, weak: isGuess}
    } else if (isWhenOpen) slots.nights = undefined
    if (people) slots.guests = {value: people.value.guests, weak: false}
  }
  if (actionKey === 'ride' || actionKey === 'eat') {
    const hear = actionKey === 'eat' ? hearMeal : hearTime
    const {at, isWhenOpen} = hear(text, now, context.names)
    if (at) {
      const {value} = at
      slots.at = {value: value.now ? {now: true} : {iso: value.iso}, weak: !!value.isGuess}
    } else if (isWhenOpen) slots.at = undefined
  }
  return Object.keys(slots).length ? slots : null
}
