import {anything, date, list, type Read, record, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {amount, currency} from '@/lib/api/mirvak/commerce/products'
import {COMMERCE} from '@/lib/api/mirvak/commerce/request'
import {readRows} from '@/lib/api/mirvak/rows'
import {STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/queries/commerce/hooks'
import {useSellerOrdersQuery} from '@/state/queries/commerce/orders'
import {rowsOf} from '@/state/queries/commerce/pages'
import type {SellerBooking} from './sales'

const readBookings: Read = list(
  record<SellerBooking>({
    id: anything,
    order_id: anything,
    status: text,
    starts_at: date,
    total_cents: amount,
    currency,
    service_title: text,
  }),
)

const getWaitingBookings = async () =>
  readRows<SellerBooking>(
    readBookings(
      unwrap(
        await getMirvakApiClient().get(
          withQuery(`${COMMERCE}/bookings`, {
            role: 'seller',
            status: 'pending_confirmation',
            limit: 20,
          }),
        ),
      ),
    ),
    ['id', 'status', 'starts_at', 'total_cents'],
  )

/** What waits for the seller: open orders, and bookings that ask for a yes. Nothing for other people. */
export function useNeedsYou() {
  const orders = [
    useSellerOrdersQuery('pending'),
    useSellerOrdersQuery('paid'),
    useSellerOrdersQuery('confirmed'),
  ]
  const bookings = useCommerceQuery(['needs-you-bookings'], getWaitingBookings, {
    staleTime: STALE.MINUTES.ONE,
    refetchOnWindowFocus: true,
    isOwn: true,
  })
  const parts = [...orders, bookings]
  const data =
    bookings.data && orders.every(part => part.data)
      ? {
          orders: orders.flatMap(({data}) => rowsOf(data, page => page.orders)),
          bookings: bookings.data,
        }
      : undefined
  return {
    data,
    isError: parts.some(part => part.isError),
    refetch: () => Promise.all(parts.map(part => part.refetch())),
  }
}
