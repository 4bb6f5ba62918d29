import type {Booking} from '@/lib/bookings/api/record'
import {capturedCents} from './cancellation'

/** What its buyer has paid. Whoever says that a visit is done has got the rest of the money there. */
export const paidCents = (booking: Booking): number =>
  booking.status === 'completed'
    ? Math.max(booking.totalCents, capturedCents(booking))
    : capturedCents(booking)

/** What a card was charged and hasn't got back, also for not coming. */
export const keptOfCardCents = (booking: Booking): number =>
  capturedCents(booking) + booking.noShowChargedCents - booking.refundedCents

export const isPaid = (booking: Booking): boolean => capturedCents(booking) >= booking.totalCents

/** What can still be charged to a card that is known. */
export function dueCents(booking: Booking): number {
  const {stripePaymentMethodId, paymentMode, totalCents, refundedCents} = booking
  const due = totalCents - capturedCents(booking)
  return stripePaymentMethodId && paymentMode !== 'on_arrival' && !refundedCents
    ? Math.max(0, due)
    : 0
}
