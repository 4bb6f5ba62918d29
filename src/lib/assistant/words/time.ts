import {hearTime} from '@/lib/sentences/hear'
import {textAt} from '@/lib/sentences/sentence'

/** The time that somebody speaks of, with the words that say so. A day without an hour is none. */
export function atOf(text: string, now: Date) {
  const {at, sentence} = hearTime(text, now)
  if (!at || at.value.isGuess) return undefined
  const hit = textAt(sentence, at.at)
  return at.value.now ? {now: true as const, iso: undefined, hit} : {iso: at.value.iso, hit}
}
