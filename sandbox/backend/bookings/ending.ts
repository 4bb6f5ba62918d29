import type {OrderStatus} from '@/lib/trade/api/types'
import type {World} from '../../world/world'
import {tellOfBooking} from '../news'
import {refundOf} from './money'
import {type Booking, now} from './rows'

/** What becomes of a booking becomes of the order that it was made with. */
export function bringOrder(
  {market}: World,
  {order_id, refunded_cents}: Booking,
  status: OrderStatus,
) {
  const order = market.orders.find(({id}) => id === order_id)
  if (!order) return
  order.status = status
  if (status === 'confirmed') order.confirmedAt = now()
  if (status === 'completed') {
    order.completedAt = now()
    order.paidAt ??= now()
  }
  if (refunded_cents) order.refunded = refunded_cents / 100
}

/** One side cancels: the other one hears of it, and what is due goes back. */
export function cancelBooking(
  world: World,
  booking: Booking,
  bySeller: boolean,
  reason: string | null = null,
) {
  const policy = refundOf(booking, bySeller)
  const status = bySeller ? 'cancelled_seller' : 'cancelled_customer'
  Object.assign(booking, {
    status,
    cancelled_at: now(),
    cancelled_reason: reason,
    updated_at: now(),
    refunded_cents: policy.refund_cents,
    refunded_at: policy.refund_cents ? now() : null,
  })
  bringOrder(world, booking, 'cancelled')
  tellOfBooking(world, booking, 'cancelled', bySeller ? 'customer' : 'seller')
  return {status, policy}
}
