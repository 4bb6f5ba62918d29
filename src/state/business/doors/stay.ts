import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {HOUR} from '@/base/time'
import type {Booking} from '@/lib/bookings/api/record'
import {groupMyBookings} from '@/lib/bookings/bookings'
import {dateFormat} from '@/locale/date-format'
import {dateLocale} from '@/locale/helpers'

const DAY = 24 * HOUR
/** Whoever stays that long sleeps there. */
const SHORTEST_STAY = 18 * HOUR
const LOOK_AHEAD = 14 * DAY

type Stay = Pick<Booking, 'status' | 'startsAt' | 'endsAt'>

export const isStay = ({startsAt, endsAt}: Pick<Stay, 'startsAt' | 'endsAt'>) =>
  Date.parse(endsAt) - Date.parse(startsAt) >= SHORTEST_STAY

/** Where the guest sleeps next, or tonight, when it is not too far away. */
export function nextStay<Mine extends Stay>(bookings: readonly Mine[], now = Date.now()) {
  const [next] = groupMyBookings(bookings, now)
    .upcoming.filter(isStay)
    .toSorted((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt))
  return next && Date.parse(next.startsAt) - now <= LOOK_AHEAD ? next : undefined
}

const midnightOf = (time: number) => new Date(time).setHours(0, 0, 0, 0)

/** When a stay is, as short as can be. */
export function stayWhen(
  {startsAt, endsAt}: Pick<Booking, 'startsAt' | 'endsAt'>,
  translate: (text: MessageDescriptor) => string,
  locale: string,
  now = Date.now(),
): string {
  const start = Date.parse(startsAt)
  const write = (time: number, options: Intl.DateTimeFormatOptions) =>
    dateFormat(dateLocale(locale), options).format(time)
  if (start <= now) {
    const weekday = write(Date.parse(endsAt), {weekday: 'short'})
    return translate(msg`Until ${weekday}`)
  }
  // A day in which the clocks change has 23 or 25 hours.
  const days = Math.round((midnightOf(start) - midnightOf(now)) / DAY)
  if (days === 0) return translate(msg`Today`)
  if (days === 1) return translate(msg`Tomorrow`)
  return write(start, days < 7 ? {weekday: 'short'} : {day: 'numeric', month: 'short'})
}
