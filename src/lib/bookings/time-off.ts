import {HOUR} from '@/base/time'
import type {DateException, ExceptionInput} from '@/lib/bookings/api/resources/hours'
import {parseLocalDate, shiftKey} from '@/lib/days'
import {latinDigits} from '@/lib/numbers/read'
import {startOfDay, ymdInTz} from './calendar'

const SECOND = 1000

/**
 * Whole days, from the first to the last; null where they name none. They are days of the shop's own clocks, which is the
 * `timeZone`: closed by its owner's calendar from abroad, it would be open for a part of them.
 */
export function daysOff(
  first: string,
  last: string,
  reason: string,
  timeZone?: string,
): ExceptionInput | null {
  const [from, to] = [first, last].map(text => latinDigits(text).trim()) as [string, string]
  if (!parseLocalDate(from) || !parseLocalDate(to) || to < from) return null
  const [startsAt, end] = [from, shiftKey(to, 1)].map(day => startOfDay(day, timeZone)) as [
    number,
    number,
  ]
  return {
    startsAt: new Date(startsAt).toISOString(),
    endsAt: new Date(end - SECOND).toISOString(),
    reason: reason.trim() || null,
  }
}

/** The days of one that was read, as keys: those of their noon, since it may have been written by other clocks. */
export function daysOf(
  {startsAt, endsAt}: Pick<DateException, 'startsAt' | 'endsAt'>,
  timeZone?: string,
) {
  const dayAt = (at: number) => ymdInTz(new Date(at).toISOString(), timeZone)
  return {
    from: dayAt(Date.parse(startsAt) + 12 * HOUR),
    to: dayAt(Date.parse(endsAt) - 12 * HOUR),
  }
}

/** What still lies ahead, or is going on; the next first. */
export const ahead = (exceptions: readonly DateException[], now = Date.now()) =>
  exceptions
    .filter(({endsAt}) => Date.parse(endsAt) >= now)
    .sort((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt))
