import type {PostOffer} from '@/atproto/lexicon/feed'
import {writePrice} from '@/lib/currency/currency'

/** What an offer costs, where it says so. */
function priceOf({price, currency}: PostOffer) {
  const amount = Number(price ?? Number.NaN)
  if (!Number.isFinite(amount) || amount <= 0) return
  return writePrice(amount, currency || 'MAD')
}

/** Some offers are only looked at, or bring money: a price would say the wrong thing of them. */
const WITHOUT_PRICE = ['view', 'earnings', 'ask']

/** "Buy · MAD 120" */
const verbSentence = (verb: string, flow: string, price?: string) =>
  price && !WITHOUT_PRICE.includes(flow) ? `${verb} · ${price}` : verb

/** "Buy · MAD 120 · +2" */
export function offerWords(offer: PostOffer, verb: string) {
  const others = offer.also?.length
  return [verbSentence(verb, offer.flow, priceOf(offer)), others && `+${others}`]
    .filter(Boolean)
    .join(' · ')
}
