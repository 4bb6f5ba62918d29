import {MINUTE} from '@/base/time'
import type {AvailabilitySlot} from '@/lib/bookings/api/availability'
import type {Booking} from '@/lib/bookings/api/record'
import {localDateKey} from '@/lib/days'

const HALF_HOUR = 30 * MINUTE

/**
 * The free times of a day, for a booking that is moved: it counts as taken itself, so that all are missing at which it
 * would meet itself. Those between others are open, and half an hour more or less always is something to ask for.
 * Whether somebody else is in the way, the backend tells.
 */
export function withNearStarts(
  free: AvailabilitySlot[],
  booking: Pick<Booking, 'startsAt' | 'endsAt'>,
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
  return [...free, ...near].toSorted((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt))
}
