import {fromCents, toCents} from '@/lib/food/cents'
import {writeNumber} from '@/lib/numbers/write'
import {deriveListPrice, deriveSellerTake} from '@/lib/trade/list-price'

/**
 * Sellers type what they get, buyers pay a little more. One stored amount in ten can't be made by typing:
 * so a field that says what it said at first keeps the amount that it came from.
 */
export interface Price {
  text: string
  was?: {text: string; cents: number}
}

export function priceFrom(cents: number, currency: string | undefined): Price {
  const text = writeNumber(deriveSellerTake(fromCents(cents), currency))
  return {text, was: {text, cents}}
}

/** What buyers pay, in cents, for what was typed. */
export const listCents = ({text, was}: Price, take: number, currency: string | undefined) =>
  was && was.text === text ? was.cents : toCents(deriveListPrice(take, currency))
