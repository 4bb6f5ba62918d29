import {randomUUID} from 'node:crypto'
import type {Order} from '../world/market/market'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import type {Booking} from './bookings/rows'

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

export function tell(
  world: World,
  did: string,
  type: string,
  payload: Record<string, unknown> = {},
) {
  const createdAt = new Date().toISOString()
  newsOf(world).unshift({id: `news-${randomUUID()}`, did, type, payload, createdAt, readAt: null})
}

/** Each side of an order hears of what the other one does: its type ends in the step. */
export function tellOfOrder(
  world: World,
  {id: orderId, buyerDid, sellerDid, productTitle, total, currency, shippingAddress}: Order,
  step: string,
  to: 'buyer' | 'seller' = 'buyer',
) {
  const name = shippingAddress?.name
  const payload = {orderId, buyerDid, name, productTitle, total, currency}
  tell(world, to === 'buyer' ? buyerDid : sellerDid, `order.${step}`, payload)
}

/** So it is with a booking. Who was served at the counter has no account to tell. */
export function tellOfBooking(
  world: World,
  {id: bookingId, customer_did, seller_did, service_title, starts_at}: Booking,
  step: string,
  to: 'customer' | 'seller' = 'customer',
) {
  const did = to === 'customer' ? customer_did : seller_did
  const payload = {bookingId, serviceTitle: service_title, at: starts_at}
  if (did) tell(world, did, `booking.${step}`, payload)
}
