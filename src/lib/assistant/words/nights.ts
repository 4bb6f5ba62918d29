import {hearStay} from '@/lib/sentences/hear'
import type {DaysContext} from '@/lib/sentences/nights'
import {textAt} from '@/lib/sentences/sentence'

/**
 * The nights that somebody speaks of, with the words that say so. For a field that asks for nights alone;
 * the app's own road is `parse-action.ts`, which hears all at once.
 */
export function nightsOf(text: string, now: Date, context?: DaysContext) {
  const {nights, sentence} = hearStay(text, now, context)
  return nights && {...nights.value, hit: textAt(sentence, nights.at)}
}
