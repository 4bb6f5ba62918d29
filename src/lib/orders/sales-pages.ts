import type {Booking} from '@/lib/bookings/api/record'
import {mergeSales, type Sale} from '@/lib/orders/sale'
import type {SaleStage, SaleStages} from '@/lib/orders/stages'
import type {CommerceOrder} from '@/lib/trade/api/types'

const OPEN = ['to_confirm', 'today', 'upcoming'] as const satisfies SaleStage[]

/** The stage that the page opens on. */
export const firstStage = (groups: SaleStages): (typeof OPEN)[number] =>
  OPEN.find(stage => groups[stage].length > 0) ?? 'to_confirm'

/** A list that is read page by page, the latest first. */
interface Read<Row> {
  rows: Row[]
  hasMore: boolean
}

const timeOf = (text = '') => {
  const time = Date.parse(text)
  return Number.isNaN(time) ? Number.NEGATIVE_INFINITY : time
}

/**
 * Two such lists as one. It ends where the first of them ends: what is read next belongs below that, and
 * nothing slips in above what was read already. `next` is the list to read on.
 */
export function mergeDone(
  orders: Read<CommerceOrder>,
  bookings: Read<Booking>,
): {sales: Sale[]; next?: 'orders' | 'bookings'} {
  const endOf = (hasMore: boolean, last?: string) =>
    hasMore ? timeOf(last) : Number.NEGATIVE_INFINITY
  const ordersEnd = endOf(orders.hasMore, orders.rows.at(-1)?.createdAt)
  const bookingsEnd = endOf(bookings.hasMore, bookings.rows.at(-1)?.startsAt)
  const end = Math.max(ordersEnd, bookingsEnd)
  const sales = mergeSales(orders.rows, bookings.rows)
    .filter(({at}) => timeOf(at) >= end)
    .sort((a, b) => timeOf(b.at) - timeOf(a.at) || 0)
  const readsOrders = orders.hasMore && (!bookings.hasMore || ordersEnd >= bookingsEnd)
  return {sales, next: readsOrders ? 'orders' : bookings.hasMore ? 'bookings' : undefined}
}
