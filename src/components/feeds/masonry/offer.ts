import type {PostOffer} from '@/atproto/lexicon/feed'
import {writePrice} from '@/lib/currency/currency'

/** What an offer costs, where it says so. */
function priceOf({price, currency}: PostOffer) {
  const amount = Number(price ?? Number.NaN)
  if (!Number.isFinite(amount) || amount <= 0) return
  return writePrice(amount, currency || 'MAD')
}

/** "Buy · MAD 120 · +2" */
export function offerWords(offer: PostOffer, verb: string) {
  const others = offer.also?.length
  return [verb, priceOf(offer), others && `+${others}`].filter(Boolean).join(' · ')
}
