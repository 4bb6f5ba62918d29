import {useQueryClient} from '@tanstack/react-query'
import type {Booking} from '@/lib/bookings/api/record'
import {groupMyBookings} from '@/lib/bookings/bookings'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import {AGAIN_MS, useBookingQuery, useBookingsQuery} from './bookings'

const BOOKING_LISTS = ['bookings', 'list']

/** What a pane needs to know of the list that it shows. */
export interface ListQuery<Row> {
  data?: Row[]
  isLoading: boolean
  isError: boolean
  error: unknown
  refetch: () => Promise<unknown>
}

/** What the account has booked, the latest 100. */
export function useMyBookingsQuery({enabled}: {enabled?: boolean} = {}): ListQuery<Booking> {
  const query = useBookingsQuery({role: 'buyer', limit: 100, enabled})
  const {data, isLoading, isError, error, refetch} = query
  return {data: data?.bookings, isLoading, isError, error, refetch}
}

/** For a page that stays open behind others: whenever it is in front, it hears what the other side has moved. */
export function useFollowedBookings(now: Date) {
  const queryClient = useQueryClient()
  const {data = []} = useMyBookingsQuery({enabled: false})
  useWhileInFront(() => {
    const ask = () =>
      void queryClient.refetchQueries({queryKey: BOOKING_LISTS, type: 'active', stale: true})
    ask()
    const timer = setInterval(ask, AGAIN_MS)
    return () => clearInterval(timer)
  }, groupMyBookings(data, now.getTime()).upcoming.length > 0)
}

export const useMyBookingQuery = (bookingId?: string) => useBookingQuery(bookingId)
