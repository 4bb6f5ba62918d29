import type {Booking} from '@/lib/bookings/api/record'
import {useBookingsQuery} from '@/state/bookings/queries/bookings'
import {STALE} from '@/state/queries'

const SOON_MS = 2 * 60 * 60 * 1000

/** The next booking that begins within two hours. */
export function soonestOf<Soon extends Pick<Booking, 'startsAt'>>(
  bookings: readonly Soon[],
  now: number,
): Soon | undefined {
  const start = ({startsAt}: Soon) => Date.parse(startsAt)
  return bookings
    .filter(booking => start(booking) >= now && start(booking) - now <= SOON_MS)
    .sort((a, b) => start(a) - start(b))[0]
}

/** The booking that the user has to leave for soon. */
export function useSoonBooking(): Booking | undefined {
  const {data, dataUpdatedAt} = useBookingsQuery({
    role: 'buyer',
    status: 'confirmed',
    limit: 20,
    refetchInterval: STALE.MINUTES.FIVE,
    refetchOnWindowFocus: true,
  })
  return data && soonestOf(data.bookings, dataUpdatedAt)
}
