import {useBookingsQuery} from '@/state/queries/bookings/bookings'
import {useSellerOrdersQuery} from '@/state/queries/commerce/orders'
import {rowsOf} from '@/state/queries/commerce/pages'

/** What waits for the seller: open orders, and bookings that ask for a yes. Nothing for other people. */
export function useNeedsYou() {
  const orders = [
    useSellerOrdersQuery('pending'),
    useSellerOrdersQuery('paid'),
    useSellerOrdersQuery('confirmed'),
  ]
  const bookings = useBookingsQuery({
    role: 'seller',
    status: 'pending_confirmation',
    limit: 20,
    refetchOnWindowFocus: true,
  })
  const parts = [...orders, bookings]
  const data =
    bookings.data && orders.every(part => part.data)
      ? {
          orders: orders.flatMap(({data}) => rowsOf(data, page => page.orders)),
          bookings: bookings.data.bookings,
        }
      : undefined
  return {
    data,
    isError: parts.some(part => part.isError),
    refetch: () => Promise.all(parts.map(part => part.refetch())),
  }
}
