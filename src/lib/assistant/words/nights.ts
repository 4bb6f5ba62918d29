import {hearStay} from '@/lib/sentences/hear'
import type {DaysContext} from '@/lib/sentences/nights'
import {textAt} from '@/lib/sentences/sentence'

/** The nights that somebody speaks of, with the words that say so. */
export function nightsOf(text: string, now: Date, context?: DaysContext) {
  const {nights, sentence} = hearStay(text, now, context)
  return nights && {...nights.value, hit: textAt(sentence, nights.at)}
}
