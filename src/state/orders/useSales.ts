import {mergeSales} from '@/lib/orders/sale'
import {mergeDone} from '@/lib/orders/sales-pages'
import {groupSales} from '@/lib/orders/stages'
import {statusesOf} from '@/lib/orders/statuses'
import {useNeedsYou} from '@/state/notifications/badges/needs-you'
import {useSellerOrdersFlat} from '@/state/orders/queries/orders'
import {
  isIncomplete,
  useAllSellerBookings,
  useAllSellerOrders,
  usePagedSellerBookings,
} from '@/state/orders/queries/sales/lists'
import {rowsOf} from '@/state/trade/queries/pages'

/** Confirmed ones stand among those that the seat reads. */
export const UNDER_WAY = statusesOf(['send', 'way'])
  .filter(status => status !== 'confirmed')
  .join()
const OVER = statusesOf(['done', 'off']).join()

/** Every open sale, whatever its age: from the lists that the seat counts, and from those of what is under way. */
export function useOpenSales(now: Date) {
  const needs = useNeedsYou()
  const orders = useAllSellerOrders(UNDER_WAY, true)
  const bookings = useAllSellerBookings('confirmed,in_progress', true)
  const others = [orders, bookings]
  const sales = mergeSales(
    [...needs.orders, ...orders.orders],
    [...needs.bookings, ...(bookings.data ?? [])],
  )
  return {
    stages: groupSales(sales, now),
    /** The lists that they come from. */
    parts: [...needs.parts, ...others],
    isPending: needs.isPending || others.some(one => one.data === undefined && !one.isError),
    /** Some of it is missing. */
    isError: needs.isError || others.some(isIncomplete),
    refetch: async () =>
      (await Promise.all([needs.refetch(), ...others.map(one => one.refetch())])).flat(),
  }
}

/** What is over, page by page. */
export function useDoneSales(enabled: boolean) {
  const orders = useSellerOrdersFlat(OVER, enabled)
  const bookings = usePagedSellerBookings(
    'completed,cancelled_customer,cancelled_seller,no_show',
    enabled,
  )
  const lists = {orders, bookings}
  const {sales, next} = mergeDone(
    {rows: orders.orders, hasMore: orders.hasNextPage && !orders.isError},
    {
      rows: rowsOf(bookings.data, page => page.bookings),
      hasMore: bookings.hasNextPage && !bookings.isError,
    },
  )
  const both = [orders, bookings]
  // The first answer alone would stand over what is later than it. For a list that has failed nothing waits.
  const isFirst = both.some(one => one.isPending && !one.errorUpdateCount)
  return {
    sales: isFirst ? [] : sales,
    query: {
      isPending: both.some(({isPending, isError}) => isPending && !isError),
      isFetching: both.some(({isFetching}) => isFetching),
      isFetchingNextPage: both.some(({isFetchingNextPage}) => isFetchingNextPage),
      hasNextPage: !isFirst && next !== undefined,
      error: sales.length ? null : (orders.error ?? bookings.error),
      refetch: () => Promise.all([orders.refetch(), bookings.refetch()]),
      fetchNextPage: async (options?: {cancelRefetch?: boolean}) =>
        next && lists[next].fetchNextPage(options),
    },
    /** One of the lists is missing, or ends too early. */
    isError: both.some(({isError}) => isError),
  }
}
