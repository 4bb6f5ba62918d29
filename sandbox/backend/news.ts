import {randomUUID} from 'node:crypto'
import type {Order} from '../world/market/market'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import type {Booking} from './bookings/rows'
import type {Given} from './jobs-seed'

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

/** What a helper, or the owner, reads of a job. */
export const payloadOfJob = ({id, order, duty, isCod}: Given) => {
  const {id: order_id, orderNumber: order_number, total, currency} = order
  return {job_id: id, order_id, order_number, duty, total, currency, is_cod: isCod}
}

/** Each side of a booking hears of the other one, too. Who was served at the counter has no account to tell. */
export function tellOfBooking(
  world: World,
  booking: Booking,
  step: string,
  to: 'customer' | 'seller' = 'customer',
) {
  const {customer_did, seller_did, timezone} = booking
  const payload = {
    bookingId: booking.id,
    serviceTitle: booking.service_title,
    at: booking.starts_at,
    bookingUnit: booking.booking_unit,
    dateFrom: booking.date_from,
    dateTo: booking.date_to,
  }
  // Sellers read each time by their own clocks.
  const name = booking.customer_name
  if (to === 'seller') tell(world, seller_did, `booking.${step}`, {...payload, name})
  else if (customer_did) tell(world, customer_did, `booking.${step}`, {...payload, timezone})
}
