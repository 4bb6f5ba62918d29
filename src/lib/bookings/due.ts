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

/** What can still be charged to a card: the rest, where it paid a part. One that is only a security owes none. */
export function dueCents(booking: Booking): number {
  const {stripePaymentMethodId, totalCents, refundedCents} = booking
  const paid = capturedCents(booking)
  return stripePaymentMethodId && paid && !refundedCents ? Math.max(0, totalCents - paid) : 0
}
