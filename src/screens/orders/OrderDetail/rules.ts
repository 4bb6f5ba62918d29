import {isFoodOrder} from '@/lib/food/order'
import type {Job} from '@/lib/team/api/jobs'
import type {Duty} from '@/lib/team/duty'
import type {CommerceOrder, OrderStatus, StoreProfile} from '@/lib/trade/api/types'

const DAY_MS = 24 * 3600_000

/** Nothing is left to do for the seller. */
const CLOSED: string[] = ['draft', 'cancelled', 'refunded', 'disputed']
export const isClosed = ({status}: CommerceOrder) => CLOSED.includes(status)

const REFUNDED_FROM: OrderStatus[] = ['paid', 'confirmed', 'shipped']
const FOOD_REFUNDED_FROM: OrderStatus[] = ['paid', 'preparing', 'ready', 'out_for_delivery']

/** Cash never came through here, so none can go back. */
export const canRefund = (order: CommerceOrder) =>
  order.paymentMethod !== 'cod' &&
  (isFoodOrder(order) ? FOOD_REFUNDED_FROM : REFUNDED_FROM).includes(order.status)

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
  const hasArrived = status === 'delivered' || status === 'completed'
  const since = now - Date.parse(deliveredAt ?? createdAt)
  return hasArrived && !isFoodOrder(order) && since <= daysOf(policy) * DAY_MS
}

const REVIEWED_FROM = [
  ...['delivered', 'picked_up', 'completed', 'refunded', 'partially_refunded', 'disputed'],
]

/** What was in its buyer's hands can be reviewed, also when it went back. The backend knows what waits. */
export const canReview = (order: CommerceOrder) =>
  REVIEWED_FROM.includes(order.status) && !isFoodOrder(order)

const COMPLAINED_FROM: OrderStatus[] = ['shipped', 'delivered', 'completed']

/** Before it is on its way, its buyer can simply call it off. */
export const canComplain = (order: CommerceOrder) =>
  COMPLAINED_FROM.includes(order.status) || order.status === 'out_for_delivery'

const BRINGS_CASH: (Duty | undefined)[] = ['delivery', 'cash_collection']
const IS_PAID: OrderStatus[] = ['delivered', 'picked_up', 'completed']

/** Whoever does it comes back with the money. */
export const bringsCash = ({isCod, duty}: Job) => isCod && BRINGS_CASH.includes(duty)

/** The job whose cash waits for the owner's word. */
export const cashPendingJob = (jobs: readonly Job[], {status}: Pick<CommerceOrder, 'status'>) =>
  IS_PAID.includes(status) ? undefined : jobs.find(job => job.status === 'done' && bringsCash(job))
