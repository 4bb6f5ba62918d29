import type {Card} from '@/lib/mariass/deck'

const LEANS = [0, 8, 0, -8]

/** How a card comes to lie, in degrees: always the same, so that nothing moves when it is drawn anew. */
export function lean(card: Card, place: number): number {
  let hash = 0
  for (const letter of card) hash = (hash * 31 + letter.charCodeAt(0)) | 0
  return LEANS[place] + ((Math.abs(hash) % 13) - 6) * 1.1
}
