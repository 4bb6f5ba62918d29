import type {MiddlewareHandler} from 'hono'
import {isFoodOrder} from '@/lib/food/order'
import {nextStepOf} from '@/lib/orders/next-step'
import {sellerCanCancel} from '@/lib/orders/rights'
import type {OrderStatus} from '@/lib/trade/api/types'
import {BackendError} from '../../http/errors'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import {tellOfOrder} from '../news'
import {refused} from './requests'
import {cents, giveBack} from './selling'

const cannot = (message: string) => new BackendError(409, `Cannot ${message}`, 'NO_SUCH_STEP')

/** What came in, and has not gone back yet. */
export const leftOf = ({paidAt, total, refunded = 0}: Order) =>
  paidAt ? cents(total - refunded) : 0

/** Gives money back; never more than there is. */
export function refund(order: Order, amount = leftOf(order)) {
  const left = leftOf(order)
  if (!(amount > 0)) throw refused('There is nothing to pay back', 'NOT_PAID')
  if (amount > left) throw refused('This is more than was paid', 'TOO_MUCH')
  order.refunded = cents((order.refunded ?? 0) + amount)
  // Whatever they still argue over, it goes on from here.
  order.status = order.before = leftOf(order) ? 'partially_refunded' : 'refunded'
}

/** Once all the money is back, whatever is still open about its order ends: what is sent back, and what they argue over. */
export const endRefunded =
  <One extends {orderId: string}>(
    {market}: World,
    all: One[],
    isOpen: (one: One) => boolean,
    end: Partial<One>,
  ): MiddlewareHandler =>
  (_, next) => {
    const isBack = ({orderId}: One) =>
      market.orders.find(({id}) => id === orderId)?.status === 'refunded'
    for (const one of all) if (isOpen(one) && isBack(one)) Object.assign(one, end)
    return next()
  }

/** What it took is on sale again, and what came by card goes back. */
export function callOff(world: World, order: Order) {
  if (order.paymentMethod === 'stripe' && order.paidAt) order.refunded = order.total
  order.status = 'cancelled'
  giveBack(world, order)
}

/** The seller's next step, and no other one; but whatever is confirmed can be handed over at once. */
export function moveOn(world: World, order: Order, status: OrderStatus, byKitchen = false) {
  const isFood = isFoodOrder(order)
  if (status === 'cancelled') {
    if (!sellerCanCancel(order)) throw cannot(`cancel an order that is ${order.status}`)
    callOff(world, order)
    return tellOfOrder(world, order, status)
  }
  if (isFood !== byKitchen) throw cannot(`move ${isFood ? 'food' : 'goods'} this way`)
  const isHandedOver = !isFood && order.status === 'confirmed' && status === 'delivered'
  if (nextStepOf(order) !== status && !isHandedOver) {
    throw cannot(`move an order from ${order.status} to ${status}`)
  }
  const now = new Date().toISOString()
  order.status = status
  if (status === 'confirmed' || status === 'preparing') order.confirmedAt = now
  if (status === 'delivered' || status === 'picked_up') order.deliveredAt = now
  if (status === 'completed') order.completedAt = now
  // Cash changes hands at the door.
  if (status === 'delivered' || status === 'picked_up') order.paidAt ??= now
  if (!isFood) tellOfOrder(world, order, status)
}
