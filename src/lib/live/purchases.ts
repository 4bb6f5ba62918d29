import type {LivePurchase} from '@/lib/live/api/live-shopping'
import {displayHandle} from '@/lib/strings/handles'

const DID_LETTERS = 12

export const buyerOf = ({buyerHandle, buyerDid}: Omit<LivePurchase, 'productId'>) =>
  buyerHandle ? displayHandle(buyerHandle) : `${buyerDid.slice(0, DID_LETTERS)}…`

const keyOf = ({id, buyerDid, productId}: LivePurchase) => id ?? `${buyerDid} ${productId}`

/** What was bought since the last look, the oldest first. The lists begin with the newest. */
export function newPurchases(before: readonly LivePurchase[], now: readonly LivePurchase[]) {
  const known = before.map(keyOf)
  return now.toReversed().filter(purchase => {
    const at = known.indexOf(keyOf(purchase))
    if (at >= 0) known.splice(at, 1)
    return at < 0
  })
}
