import {MirvakApiError} from '@/lib/api/mirvak/client'
import type {Booking} from '@/lib/bookings/bookings'
import type {QuoteRequest} from '@/lib/bookings/quotes'

/** What a pane needs to know of the list that it shows. */
export interface ListQuery<Row> {
  data?: Row[]
  isLoading: boolean
  isError: boolean
  error: unknown
  refetch: () => Promise<unknown>
}

const answered = {isLoading: false, refetch: async () => {}}

/** Nothing can be booked yet. */
export const useMyBookingsQuery = (): ListQuery<Booking> => ({
  ...answered,
  data: [],
  isError: false,
  error: null,
})

const NOT_OFFERED = new MirvakApiError('Quotes are not offered', 404, 'NOT_FOUND')

/** The backend doesn't offer quotes yet. */
export const useQuoteRequestsQuery = (_: {
  role: 'customer' | 'seller'
}): ListQuery<QuoteRequest> => ({
  ...answered,
  isError: true,
  error: NOT_OFFERED,
})
