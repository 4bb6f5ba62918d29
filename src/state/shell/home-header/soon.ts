import {useQuery} from '@tanstack/react-query'
import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import type {SellerBooking} from '../badges/sales'

type Booking = Pick<SellerBooking, 'id' | 'starts_at' | 'service_title'>

const SOON_MS = 2 * 60 * 60 * 1000

/** The next booking that begins within two hours. */
export function soonestOf(bookings: readonly Booking[], now: number): Booking | undefined {
  const start = ({starts_at}: Booking) => Date.parse(starts_at)
  return bookings
    .filter(booking => start(booking) >= now && start(booking) - now <= SOON_MS)
    .sort((a, b) => start(a) - start(b))[0]
}

/** The booking that the user has to leave for soon. */
export function useSoonBooking(): Booking | undefined {
  const {data, dataUpdatedAt} = useQuery({
    queryKey: ['soon-booking'],
    queryFn: async () =>
      readRows<Booking>(
        unwrap(
          await getMirvakApiClient().get(
            withQuery('/api/v1/commerce/bookings', {role: 'buyer', status: 'confirmed', limit: 20}),
          ),
        ),
        ['starts_at'],
      ),
    enabled: useSession().hasSession,
    staleTime: STALE.MINUTES.FIVE,
    refetchInterval: STALE.MINUTES.FIVE,
    refetchOnWindowFocus: true,
  })
  return data && soonestOf(data, dataUpdatedAt)
}
