import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {HOUR} from '@/base/time'
import type {Booking} from '@/lib/bookings/api/record'
import {groupMyBookings} from '@/lib/bookings/bookings'
import {dateFromKey, daysBetween, localDateKey} from '@/lib/days'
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

type Days = Pick<Booking, 'startsAt' | 'endsAt'> & Partial<Pick<Booking, 'dateFrom' | 'dateTo'>>

/** When a stay is, as short as can be: by the days of its house, wherever its guest is now. */
export function stayWhen(
  {startsAt, endsAt, dateFrom, dateTo}: Days,
  translate: (text: MessageDescriptor) => string,
  locale: string,
  now = Date.now(),
): string {
  const first = dateFrom ?? localDateKey(new Date(startsAt))
  const last = dateTo ?? localDateKey(new Date(endsAt))
  const write = (day: string, options: Intl.DateTimeFormatOptions) =>
    dateFormat(dateLocale(locale), options).format(dateFromKey(day))
  if (Date.parse(startsAt) <= now) {
    const weekday = write(last, {weekday: 'short'})
    return translate(msg`Until ${weekday}`)
  }
  const days = daysBetween(localDateKey(new Date(now)), first)
  // East of the house its first day can be over before it begins.
  if (days <= 0) return translate(msg`Today`)
  if (days === 1) return translate(msg`Tomorrow`)
  return write(first, days < 7 ? {weekday: 'short'} : {day: 'numeric', month: 'short'})
}
