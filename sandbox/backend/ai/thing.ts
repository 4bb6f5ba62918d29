import {leadingNumber} from '@/lib/numbers/read'
import {takePrices} from '@/lib/sentences/prices'
import {sentenceOf} from '@/lib/sentences/sentence'
import {askedIn} from './asked'

const ENDS = ',.;:!?،؛'

export type Told = {title?: string; price?: number}

/** What somebody sells, as far as they say it: "je vends mon vieux vélo, 600 dh". */
export function thingIn(said: string): Told {
  const sentence = sentenceOf(said)
  takePrices(sentence)
  const {words, taken} = sentence
  const first = askedIn(said).terms.find(({at}) => !taken[at])?.at
  // A number alone is the answer to what it costs.
  const isPrice = (at: number) => taken[at] || first === undefined
  const from = words.findIndex(({number}, at) => number !== undefined && isPrice(at))
  const next = words.findIndex((_, at) => at > from && !isPrice(at))
  const price =
    from < 0 ? undefined : leadingNumber(said.slice(words[from]!.from, words[next]?.from), 'MAD')
  if (first === undefined) return {price}
  const end = words.findIndex(({text}, at) => at > first && (taken[at] || ENDS.includes(text)))
  const last = words[end < 0 ? words.length - 1 : end - 1]!
  const title = said.slice(words[first]!.from, last.to)
  return {title: title.charAt(0).toUpperCase() + title.slice(1), price}
}
