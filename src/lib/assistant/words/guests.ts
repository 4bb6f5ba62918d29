import {hearStay} from '@/lib/sentences/hear'
import {textAt} from '@/lib/sentences/sentence'

/**
 * How many come, with the words that say so. For a field that asks for guests alone; the app's own road is
 * `parse-action.ts`, which hears all at once.
 */
export function guestsOf(text: string) {
  const {people, sentence} = hearStay(text, new Date())
  return people && {guests: people.value.guests, hit: textAt(sentence, people.at)}
}
