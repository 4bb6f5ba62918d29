import {dayFollows} from './days'
import {hearStay, hearTime} from './hear'
import type {Sentence} from './sentence'
import {oneOf} from './words'

/** Words that lead to what was understood, or are only polite. */
const loose = oneOf(
  'at|on|for|from|to|in|by|and|with|a|le|la|du|de|pour|dans|et|au|vers|في|ف|من|الي|و|مع|ل|يوم|f|l|m3a|mn|please|svp|stp|merci|عافاك|3afak|شكرا|chokran|choukran|shukran|no|non|لا',
)

/** What nobody has understood at the beginning of a sentence; empty when that is nothing. */
export function nameLeft({text, words, taken}: Sentence): string {
  let from = 0
  let to = words.length
  const isOut = (at: number) => taken[at] !== false || words[at]!.isMark
  while (from < to && isOut(from)) from++
  // What comes behind the next thing that was understood is no name any more.
  const cut = taken.indexOf(true, from)
  if (cut > from) to = cut
  while (to > from && (isOut(to - 1) || loose(words, to - 1)?.pre === '')) to--
  return text.slice(words[from]?.from ?? text.length, words[to - 1]?.to ?? text.length)
}

/** Whether words only tell when, and for how many. */
export const namesNothing = (text: string, now = new Date()) =>
  [hearTime, hearStay].some(hear => nameLeft(hear(text, now).sentence) === '')

/** "Morning Café" and "Restaurant Le Matin" are names, and "Monday" is a day also with its capital. */
export function isPartOfName({text, words}: Sentence, at: number) {
  const letter = text[words[at]!.from]!
  return !dayFollows(words, at) && letter !== letter.toLowerCase()
}

/** A name, and what was said behind it: "gare agdal" and " tomorrow at 6am". */
export function nameAndMore(
  typed: string,
  isStay: boolean,
  now = new Date(),
): [name: string, more: string] {
  const {sentence} = isStay ? hearStay(typed, now) : hearTime(typed, now)
  const {text, words, taken} = sentence
  const from = taken.indexOf(false)
  const start = from > 0 && !dayFollows(words, 0) ? 0 : from
  const cut = taken.findIndex((isTaken, at) => isTaken && at > from && !isPartOfName(sentence, at))
  // "Tomorrow" alone may be the name of a café.
  if (from < 0 || cut < 0) return [text.slice(words[Math.max(0, start)]?.from ?? 0).trim(), '']
  let to = cut
  while (to > start + 1 && (words[to - 1]!.isMark || loose(words, to - 1)?.pre === '')) to--
  const end = words[to - 1]!.to
  return [text.slice(words[start]!.from, end), text.slice(end)]
}
