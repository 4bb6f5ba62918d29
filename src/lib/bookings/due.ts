import type {Booking} from '@/lib/bookings/api/record'
import {capturedCents} from './cancellation'

export const isPaid = (booking: Booking): boolean => capturedCents(booking) >= booking.totalCents

/** What can still be charged to a card that is known. */
export function dueCents(booking: Booking): number {
  const {stripePaymentMethodId, paymentMode, totalCents, refundedCents} = booking
  const due = totalCents - capturedCents(booking)
  return stripePaymentMethodId && paymentMode !== 'on_arrival' && !refundedCents
    ? Math.max(0, due)
    : 0
}
