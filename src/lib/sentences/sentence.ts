import {type Lexicon, type Word, wordsOf} from './words'

/** A sentence on its way through the readers: each takes out what it has understood. */
export interface Sentence {
  text: string
  words: readonly Word[]
  /** Which of them somebody has understood. */
  taken: boolean[]
}

export function sentenceOf(text: string): Sentence {
  const words = wordsOf(text)
  return {text, words, taken: words.map(() => false)}
}

/** A stretch of the text as it was typed. */
export interface Stretch {
  from: number
  to: number
}

/** What a reader has understood, and in which stretches of the text. */
export interface Heard<T> {
  value: T
  at: Stretch[]
}

export const isFree = ({taken}: Sentence, from: number, to = from + 1) => {
  for (let at = from; at < to; at++) if (taken[at] !== false) return false
  return true
}

/** Marks words as understood. Gives the stretch that they are. */
export function take({words, taken}: Sentence, from: number, to: number): Stretch {
  for (let at = from; at < to; at++) taken[at] = true
  return {from: words[from]!.from, to: words[to - 1]!.to}
}

/** Words as they were typed, without the letters that are written onto the first. */
export function heardText(
  {text, words}: Pick<Sentence, 'text' | 'words'>,
  first: number,
  next: number,
  onto = 0,
): Heard<string> {
  const from = words[first]!.from + onto
  const to = words[next - 1]!.to
  return {value: text.slice(from, to), at: [{from, to}]}
}

/** "للمطار" is "to the" and "المطار", and "لكازا" is "كازا". */
export const withoutTo = (name: string) => name.replace(/^لل/, 'ال').replace(/^ل(?!ا?ل)/, '')

export const textAt = ({text}: Sentence, at: readonly Stretch[]) =>
  at.map(({from, to}) => text.slice(from, to)).join(' ')

/** Whether one of these words or phrases stands anywhere in it. */
export const says = <T>({words}: Pick<Sentence, 'words'>, what: Lexicon<T>) =>
  words.some((_, at) => what(words, at) !== undefined)
