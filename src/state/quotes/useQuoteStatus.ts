import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {Booking} from '@/lib/bookings/api/record'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {sellerQuoteStatus} from '@/lib/quotes/offer'
import {buyerQuoteStatus, type MyQuote} from '@/lib/quotes/quotes'
import {useBookingsQuery} from '@/state/bookings/queries/bookings'

const CALLED_OFF = 'cancelled_customer,cancelled_seller'

/** Whether its booking was called off: the request itself stays "accepted" for good. */
function useIsCalledOff(role: 'buyer' | 'seller', bookingId?: string | null) {
  const {data} = useBookingsQuery({role, status: CALLED_OFF, limit: 100, enabled: !!bookingId})
  // One that was moved before has a new number by then.
  const isIt = ({id, rescheduleRootId}: Booking) => [id, rescheduleRootId].includes(bookingId ?? '')
  return !!bookingId && !!data?.bookings.some(isIt)
}

const cancelled = (i18n: I18n) => ({label: i18n._(msg`Cancelled`), tone: 'muted'}) as const

/** How a request stands, for whoever asked. */
export function useBuyerQuoteStatus(request: MyQuote) {
  const {i18n} = useLingui()
  const isCalledOff = useIsCalledOff('buyer', request.bookingId)
  return isCalledOff ? cancelled(i18n) : buyerQuoteStatus(request, i18n)
}

/** The same for whoever was asked. */
export function useSellerQuoteStatus(request: QuoteRequest) {
  const {i18n} = useLingui()
  const isCalledOff = useIsCalledOff('seller', request.bookingId)
  return isCalledOff ? cancelled(i18n) : sellerQuoteStatus(request, i18n)
}
