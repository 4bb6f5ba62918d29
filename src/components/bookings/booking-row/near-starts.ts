import {MINUTE} from '@/base/time'
import type {AvailabilitySlot} from '@/lib/bookings/api/availability'
import type {Booking} from '@/lib/bookings/api/record'
import {localDateKey} from '@/lib/days'

const HALF_HOUR = 30 * MINUTE

/**
 * The free times of a day, for a booking that is moved: it counts as taken itself, so that those half an hour before and
 * after it are missing. Whether somebody else is in the way, the backend tells.
 */
export function withNearStarts(
  free: AvailabilitySlot[],
  booking: Pick<Booking, 'startsAt' | 'endsAt'>,
  day: string,
  now = Date.now(),
): AvailabilitySlot[] {
  const [start, end] = [booking.startsAt, booking.endsAt].map(Date.parse) as [number, number]
  if (end - start <= HALF_HOUR) return free
  const near = [start - HALF_HOUR, start + HALF_HOUR]
    .filter(
      at =>
        at > now &&
        localDateKey(new Date(at)) === day &&
        !free.some(({startsAt}) => Date.parse(startsAt) === at),
    )
    .map(at => ({
      startsAt: new Date(at).toISOString(),
      endsAt: new Date(at + end - start).toISOString(),
    }))
  return [...free, ...near].toSorted((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt))
}
