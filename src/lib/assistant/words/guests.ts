import {hearStay} from '@/lib/sentences/hear'
import {textAt} from '@/lib/sentences/sentence'

/** How many come, with the words that say so. */
export function guestsOf(text: string) {
  const {people, sentence} = hearStay(text, new Date())
  return people && {guests: people.value.guests, hit: textAt(sentence, people.at)}
}
