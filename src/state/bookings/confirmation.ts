import type {Booking, BookingUnit} from '@/lib/bookings/api/record'
import type {Service} from '@/lib/bookings/api/services/record'
import type {Draft} from '@/lib/bookings/booking-draft'
import {readTimeZone} from '@/platform/time-zone'

/** What a buyer is told of a booking that was just made. */
export interface BookingConfirmation {
  bookingId: string
  /** Nothing where the service has none. */
  title: string
  startsAtIso: string
  dateFrom?: string
  dateTo?: string
  unit: BookingUnit
  timezone: string
  email?: string
  /** Where they meet, or the seller comes to, if its buyer has named a place. */
  place?: string
  /** The seller still has to say yes. */
  pending: boolean
}

export const confirmationOf = (
  {id, startsAt, dateFrom, dateTo, timezone, status}: Booking,
  {title, serviceMode}: Service,
  draft: Draft,
  unit: BookingUnit,
): BookingConfirmation => ({
  bookingId: id,
  title,
  unit,
  startsAtIso: startsAt || draft.slot || '',
  dateFrom: dateFrom ?? draft.from,
  dateTo: dateTo ?? draft.to,
  timezone: timezone ?? readTimeZone(),
  email: draft.email.trim() || undefined,
  place: (serviceMode === 'at_customer' ? draft.address : draft.meetingSpot).trim() || undefined,
  pending: status === 'pending_confirmation',
})
