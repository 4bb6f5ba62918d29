import {MINUTE} from '@/base/time'
import {type AvailabilitySlot, hasRoomFor} from '@/lib/bookings/api/availability'
import type {Booking} from '@/lib/bookings/api/record'
import {localDateKey} from '@/lib/days'
import {peopleOf} from '@/lib/orders/agreed'

const HALF_HOUR = 30 * MINUTE

type Times = Pick<Booking, 'startsAt' | 'endsAt'>

/** There a booking stands in its own way: whoever is free, and the places left, are told as if it were another one. */
export const meetsItself = ({startsAt, endsAt}: Times, to: Times) =>
  Date.parse(to.startsAt) < Date.parse(endsAt) && Date.parse(startsAt) < Date.parse(to.endsAt)

/**
 * The free times of a day, for a booking that is moved: it counts as taken itself, so that all are missing at which it
 * would meet itself. Those between others are open, and half an hour more or less always is something to ask for.
 * Whether somebody else is in the way, the backend tells. Elsewhere there are places for all who come.
 */
export function withNearStarts(
  free: AvailabilitySlot[],
  booking: Times & Partial<Pick<Booking, 'partySize' | 'capacityUsed'>>,
  day: string,
  now = Date.now(),
): AvailabilitySlot[] {
  const [start, end] = [booking.startsAt, booking.endsAt].map(Date.parse) as [number, number]
  const starts = free.map(({startsAt}) => Date.parse(startsAt))
  const [first, last] = [Math.min(start, ...starts), Math.max(start, ...starts)]
  const own: number[] = []
  for (let by = HALF_HOUR; by < end - start; by += HALF_HOUR) own.push(start - by, start + by)
  const near = own
    .filter(
      at =>
        (Math.abs(at - start) === HALF_HOUR || (first < at && at < last)) &&
        at > now &&
        localDateKey(new Date(at)) === day &&
        !starts.includes(at),
    )
    .map(at => ({
      startsAt: new Date(at).toISOString(),
      endsAt: new Date(at + end - start).toISOString(),
    }))
  const people = peopleOf(booking)
  const roomy = free.filter(one => meetsItself(booking, one) || hasRoomFor(one, people))
  return [...roomy, ...near].toSorted((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt))
}
