import {kindsIn, tradeIn} from '@/lib/sentences/business'
import {withoutName} from '@/lib/sentences/names'
import {sentenceOf} from '@/lib/sentences/sentence'
import {withoutTakenBack} from '@/lib/sentences/taken-back'
import type {PlaceKind} from '../draft/draft'
import type {ProjectKind} from '../kind'

export {CALLED, CALLED_AR, QUOTED} from '@/lib/sentences/names'

/** What a sentence says of a business: its kind, and for a stay the kind of place. */
export interface KindReading {
  kind: ProjectKind
  placeKind?: PlaceKind
}

/** The kind of business that a sentence is about. */
export function kindOfLine(line: string): KindReading | null {
  const trade = tradeIn(withoutTakenBack(sentenceOf(withoutName(line)), true))?.value
  return trade ? {kind: trade.kind, ...(trade.placeKind && {placeKind: trade.placeKind})} : null
}

/** The first of these that words speak of is their kind, wherever it stands. */
const ORDER: readonly ProjectKind[] = ['stay', 'food', 'services', 'shop', 'page']
/** Words that are found inside other words, too. */
const INSIDE: readonly (readonly [phrase: string, kind: ProjectKind])[] = [
  ['traiteur', 'food'],
  ['boulangerie', 'food'],
  ['coiffeur', 'services'],
  ['cours', 'services'],
  ['réparation', 'services'],
  ['magasin', 'shop'],
]

/** A kind of business for any words at all, such as what is typed into a search. */
export function kindFromWords(text: string): ProjectKind | null {
  const kinds = kindsIn(text)
  const words = text.normalize().toLowerCase()
  for (const [phrase, kind] of INSIDE) if (words.includes(phrase)) kinds.add(kind)
  return ORDER.find(kind => kinds.has(kind)) ?? null
}
