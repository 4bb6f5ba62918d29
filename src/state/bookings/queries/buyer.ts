import type {Booking} from '@/lib/bookings/api/record'
import {useBookingQuery, useBookingsQuery} from './bookings'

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

export const useMyBookingQuery = (bookingId?: string) => useBookingQuery(bookingId)
