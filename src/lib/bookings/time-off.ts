import {HOUR} from '@/base/time'
import type {DateException, ExceptionInput} from '@/lib/bookings/api/resources/hours'
import {localDateKey, parseLocalDate} from '@/lib/days'
import {latinDigits} from '@/lib/numbers/read'

/** Whole days of the phone's calendar, from the first to the last; null where they name none. */
export function daysOff(first: string, last: string, reason: string): ExceptionInput | null {
  const [from, to] = [first, last].map(text => parseLocalDate(latinDigits(text).trim()))
  if (!from || !to || to < from) return null
  to.setHours(23, 59, 59)
  return {startsAt: from.toISOString(), endsAt: to.toISOString(), reason: reason.trim() || null}
}

/** The days of one that was read, as keys: those of their noon, since it may have been written by other clocks. */
export const daysOf = ({startsAt, endsAt}: Pick<DateException, 'startsAt' | 'endsAt'>) => ({
  from: localDateKey(new Date(Date.parse(startsAt) + 12 * HOUR)),
  to: localDateKey(new Date(Date.parse(endsAt) - 12 * HOUR)),
})

/** What still lies ahead, or is going on; the next first. */
export const ahead = (exceptions: readonly DateException[], now = Date.now()) =>
  exceptions
    .filter(({endsAt}) => Date.parse(endsAt) >= now)
    .sort((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt))
