import {DAY} from '@/base/time'
import {isFoodOrder} from '@/lib/food/order'
import {holdsFile, isBookingOrder} from '@/lib/orders/goods'
import {isPrepaid} from '@/lib/orders/paid'
import type {StaffMembership} from '@/lib/team/api/staff'
import {managesOrders} from '@/lib/team/rights'
import type {AnyOrderStatus, CommerceOrder, OrderStatus, StoreProfile} from '@/lib/trade/api/types'

/** Whether somebody brings a shop's orders on. `memberships` are the stores that they work in. */
export const mayManageOrders = (
  shopDid: string,
  did: string,
  memberships: readonly StaffMembership[],
) => did === shopDid || memberships.some(one => one.storeDid === shopDid && managesOrders(one))

/** Nothing is left to do for the seller. */
const CLOSED: string[] = ['draft', 'cancelled', 'refunded', 'disputed']
export const isClosed = ({status}: CommerceOrder) => CLOSED.includes(status)

/** The buyer can still call an order off. Food is being cooked as soon as it is confirmed. */
export const buyerCanCancel = (status: AnyOrderStatus, isFood = false) =>
  ['pending', 'paid', isFood ? 'received' : 'confirmed'].includes(status)

/** The seller can still call it off. */
export const sellerCanCancel = (order: CommerceOrder) =>
  !isBookingOrder(order) &&
  (isFoodOrder(order)
    ? ['pending', 'received', 'paid', 'preparing', 'ready']
    : ['pending', 'paid', 'confirmed']
  ).includes(order.status)

const REFUNDED_FROM: AnyOrderStatus[] = ['paid', 'confirmed', 'shipped']
const FOOD_REFUNDED_FROM: AnyOrderStatus[] = ['paid', 'preparing', 'ready', 'out_for_delivery']

/** Cash never came through here, so none can go back. */
export const canRefund = (order: CommerceOrder) =>
  isPrepaid(order) &&
  (isFoodOrder(order) ? FOOD_REFUNDED_FROM : REFUNDED_FROM).includes(order.status)

/** What its buyer has can't be called off any more; it can be returned, as the shop's policy says. */
export const canCallOff = (order: CommerceOrder) =>
  buyerCanCancel(order.status, isFoodOrder(order)) && !holdsFile(order) && !isBookingOrder(order)

/** A thing that was to be sent, and was handed over instead. */
export const canHandOver = (order: CommerceOrder, next?: OrderStatus) =>
  order.status === 'confirmed' && next === 'shipped' && !isFoodOrder(order)

const daysOf = (policy: StoreProfile['returnPolicy'] = '30_days') =>
  policy === 'no_returns' ? 0 : Number.parseInt(policy, 10) || 30

/** Whether the shop still takes it back. */
export function canReturn(
  order: CommerceOrder,
  policy: StoreProfile['returnPolicy'],
  now = Date.now(),
) {
  const {status, deliveredAt, createdAt} = order
  const hasArrived = status === 'delivered' || status === 'completed' || holdsFile(order)
  const since = now - Date.parse(deliveredAt ?? createdAt)
  return (
    hasArrived && !isFoodOrder(order) && !isBookingOrder(order) && since <= daysOf(policy) * DAY
  )
}

const REVIEWED_FROM = [
  'delivered',
  'picked_up',
  'completed',
  'refunded',
  'partially_refunded',
  'disputed',
]

/** What was in its buyer's hands can be reviewed, also when it went back. The backend knows what waits. */
export const canReview = (order: CommerceOrder) =>
  REVIEWED_FROM.includes(order.status) && !isFoodOrder(order)

const COMPLAINED_FROM: AnyOrderStatus[] = [
  'shipped',
  'out_for_delivery',
  'delivered',
  'picked_up',
  'completed',
  // That a part was enough is the seller's word.
  'partially_refunded',
]

/** What its buyer can't call off any more, and nobody has brought: a meal that is cooked, a visit that has begun. */
function isAwaited(order: CommerceOrder, now: number) {
  const {status, serviceStartsAt = ''} = order
  if (isFoodOrder(order)) return status === 'preparing' || status === 'ready'
  const isBooked = isBookingOrder(order) && (status === 'paid' || status === 'confirmed')
  return isBooked && isPrepaid(order) && Date.parse(serviceStartsAt) <= now
}

/**
 * Before it is on its way, its buyer can simply call it off. That cash was given back is only the shop's word: whoever
 * got none can say so.
 */
export const canComplain = (order: CommerceOrder, now = Date.now()) =>
  COMPLAINED_FROM.includes(order.status) ||
  (order.status === 'refunded' && !isPrepaid(order)) ||
  isAwaited(order, now)
