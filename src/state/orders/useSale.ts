import {saleFromBooking, saleFromOrder} from '@/lib/orders/sale'
import {useBookingQuery} from '@/state/bookings/queries/bookings'
import {useOrderQuery} from '@/state/orders/queries/orders'

/** One sale: the booking where there is one, else the order. */
export function useSale({orderId, bookingId}: {orderId: string; bookingId?: string}) {
  const order = useOrderQuery(bookingId ? '' : orderId)
  const booking = useBookingQuery(bookingId)
  const {isLoading, error, refetch} = bookingId ? booking : order
  const sale = bookingId
    ? booking.data && saleFromBooking(booking.data)
    : order.data && saleFromOrder(order.data)
  const deal = bookingId ? {booking: booking.data} : {order: order.data}
  return {sale, deal, isLoading, error, refetch}
}
