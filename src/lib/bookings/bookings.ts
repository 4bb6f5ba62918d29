import type {Booking} from '@/lib/bookings/api/record'
import {isOpenForBuyer} from './cancellation'

/** What lists look at in a visit or a stay that somebody has booked. */
export type MyBooking = Pick<
  Booking,
  | 'id'
  | 'status'
  | 'startsAt'
  | 'endsAt'
  | 'timezone'
  | 'bookingUnit'
  | 'dateFrom'
  | 'dateTo'
  | 'serviceTitle'
  | 'sellerDid'
>

/** What still stands and isn't over, the soonest first; then the rest, the latest first. */
export function groupMyBookings<Mine extends Pick<Booking, 'status' | 'startsAt' | 'endsAt'>>(
  bookings: readonly Mine[],
  now = Date.now(),
): {upcoming: Mine[]; past: Mine[]} {
  const startOf = ({startsAt}: Mine) => Date.parse(startsAt)
  const isUpcoming = ({status, endsAt}: Mine) => isOpenForBuyer(status) && Date.parse(endsAt) > now
  const inOrder = [...bookings].sort((a, b) => startOf(a) - startOf(b))
  return {
    upcoming: inOrder.filter(isUpcoming),
    past: inOrder.filter(booking => !isUpcoming(booking)).reverse(),
  }
}

type Link = Pick<Booking, 'id' | 'status' | 'rescheduleRootId'>

/** The booking that stands in place of one that was moved, however often. */
export function movedTo<Mine extends Link>(moved: Link, bookings: readonly Mine[]) {
  const rootOf = ({id, rescheduleRootId}: Link) => rescheduleRootId ?? id
  return bookings.find(
    one => one.id !== moved.id && one.status !== 'rescheduled' && rootOf(one) === rootOf(moved),
  )
}
