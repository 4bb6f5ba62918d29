import {randomUUID} from 'node:crypto'
import type {Order} from '../world/market/market'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'

export type News = {
  id: string
  did: string
  type: string
  payload: Record<string, unknown>
  createdAt: string
  readAt: string | null
}

/** What the own backend tells people, the newest first. */
export const newsOf = perWorld((): News[] => [])

/** Each side of an order hears of what the other one does: its type ends in the step. */
export function tellOfOrder(
  world: World,
  {id: orderId, buyerDid, sellerDid, productTitle, total, currency, shippingAddress}: Order,
  step: string,
  to: 'buyer' | 'seller' = 'buyer',
) {
  const name = shippingAddress?.name
  newsOf(world).unshift({
    id: `news-${randomUUID()}`,
    did: to === 'buyer' ? buyerDid : sellerDid,
    readAt: null,
    type: `order.${step}`,
    createdAt: new Date().toISOString(),
    payload: {orderId, buyerDid, name, productTitle, total, currency},
  })
}
