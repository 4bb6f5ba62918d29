import {type BookingFilters, listBookings} from '@/lib/bookings/api/bookings'
import type {Booking} from '@/lib/bookings/api/record'
import {STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/trade/queries/hooks'

const PAGE_SIZE = 100
/** Asked for together, once the first page turned out not to be the last. */
const AT_ONCE = 4
const MOST_PAGES = 41

type Filters = Omit<BookingFilters, 'page' | 'limit'>

/** Every booking between two times, page by page. */
export async function listAllBookings(filters: Filters): Promise<Booking[]> {
  const read = (page: number) => listBookings({...filters, page, limit: PAGE_SIZE})
  const pages = [await read(1)]
  while (pages.at(-1)?.hasMore && pages.length < MOST_PAGES) {
    const next = pages.length + 1
    pages.push(...(await Promise.all(Array.from({length: AT_ONCE}, (_, at) => read(next + at)))))
  }
  // What is booked meanwhile moves others to the next page.
  const byId = new Map(pages.flatMap(({bookings}) => bookings.map(one => [one.id, one] as const)))
  return [...byId.values()]
}

/**
 * All bookings of a stretch of time that has a name. Its ends are worked out with each request: what moves
 * with the clock is still the same list.
 */
export const useAllBookingsQuery = ({
  name,
  between,
  enabled,
  ...filters
}: Omit<Filters, 'from' | 'to'> & {
  name: string
  between: () => {from: string; to?: string}
  enabled?: boolean
}) =>
  useCommerceQuery(
    ['bookings', 'all', name, filters],
    () => listAllBookings({...filters, ...between()}),
    {staleTime: STALE.SECONDS.FIFTEEN, enabled, isOwn: true, refetchOnWindowFocus: true},
  )

/** The booking that an order belongs to, in a list of its own: read page by page until it is there. */
export const useBookingOfOrderQuery = (orderId: string, filters: Filters) =>
  useCommerceQuery(
    ['bookings', 'of-order', orderId, filters],
    async () => {
      for (let page = 1; page <= MOST_PAGES; page++) {
        const {bookings, hasMore} = await listBookings({...filters, page, limit: PAGE_SIZE})
        const found = bookings.filter(booking => booking.orderId === orderId)
        if (found.length || !hasMore) return found
      }
      return []
    },
    {staleTime: STALE.SECONDS.FIFTEEN, isOwn: true},
  )
