import type {Booking} from '@/lib/bookings/api/record'
import {isBookingOrder} from '@/lib/orders/goods'
import {mergeSales} from '@/lib/orders/sale'
import {groupSales} from '@/lib/orders/stages'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useIsSellerWith, useOwnStoreQuery} from '@/state/money/queries/seller'
import {
  isIncomplete,
  useAllSellerBookings,
  useAllSellerOrders,
} from '@/state/orders/queries/sales/lists'

export interface NeedsYou {
  /** Open orders, the newest first. */
  orders: CommerceOrder[]
  /** Bookings that ask for a yes, the soonest first. */
  bookings: Booking[]
  count: number
  /** A seller's lists come for the first time. */
  isLoading: boolean
}

/** By a time, with what has none at the end. */
const by =
  <Row>(time: (row: Row) => string, newestFirst = false) =>
  (a: Row, b: Row) => {
    const first = Date.parse(time(a))
    const second = Date.parse(time(b))
    if (Number.isNaN(first) || Number.isNaN(second)) {
      return Number(Number.isNaN(first)) - Number(Number.isNaN(second))
    }
    return newestFirst ? second - first : first - second
  }

export function needsOf(orders: CommerceOrder[], bookings: Booking[]) {
  // What is sold with a booking stands there.
  const goods = orders.filter(order => !isBookingOrder(order))
  const asked = bookings.filter(({status}) => status === 'pending_confirmation')
  return {
    orders: goods.sort(by(({createdAt}) => createdAt, true)),
    bookings: asked.sort(by(({startsAt}) => startsAt)),
    count: goods.length + asked.length,
  }
}

/** Of these, what waits for the seller's yes: seat, lists and islands all tell the same. */
export function toConfirmOf(
  {orders, bookings}: Pick<NeedsYou, 'orders' | 'bookings'>,
  now = new Date(),
) {
  const sales = groupSales(mergeSales(orders, bookings), now).to_confirm
  const keys = new Set(sales.map(({kind, id}) => `${kind}:${id}`))
  // Taken out when it is found: while lists are read anew, two of them can hold the same order.
  return {
    sales,
    orders: orders.filter(({id}) => keys.delete(`order:${id}`)),
    bookings: bookings.filter(({id}) => keys.delete(`booking:${id}`)),
  }
}

/** What waits for the seller now. For other people nothing is asked, and nothing waits. */
export function useNeedsYou() {
  const store = useOwnStoreQuery()
  const isSeller = useIsSellerWith(store.data)
  const lists = [
    useAllSellerOrders('pending', isSeller),
    useAllSellerOrders('paid', isSeller),
    useAllSellerOrders('confirmed', isSeller),
    // Food that is paid with cash begins so.
    useAllSellerOrders('received', isSeller),
  ]
  const bookings = useAllSellerBookings('pending_confirmation', isSeller)
  const parts = isSeller ? [...lists, bookings] : [store]
  const needs: NeedsYou = {
    ...needsOf(
      isSeller ? lists.flatMap(({orders}) => orders) : [],
      isSeller ? (bookings.data ?? []) : [],
    ),
    isLoading: isSeller && parts.some(({isLoading}) => isLoading),
  }
  return {
    ...needs,
    isSeller,
    /** The lists that tell of it. */
    parts,
    /** It is not known yet whether, and what, something waits. */
    isPending: parts.some(({data, isError}) => data === undefined && !isError),
    /** Some of it is missing. */
    isError: parts.some(isIncomplete),
    refetch: () => Promise.all(parts.map(part => part.refetch())),
  }
}
