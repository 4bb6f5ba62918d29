import type {I18n} from '@lingui/core'
import type {WeeklyAvailability} from '@/lib/bookings/api/availability'
import {formatDuration} from '@/lib/bookings/durations'
import {dateFromKey, localDateKey, shiftKey} from '@/lib/days'
import {dateFormatIn} from '@/locale/date-format'
import {dateLocale} from '@/locale/helpers'
import {readHourCycle} from '@/platform/locales'

const DAY = {weekday: 'long', day: 'numeric', month: 'long'} as const
const DATE = {weekday: 'short', day: 'numeric', month: 'short'} as const
const TIME = {hour: 'numeric', minute: 'numeric'} as const
/** Tells any two zones with another hour apart. */
const CLOCK = {day: 'numeric', ...TIME} as const
const KINDS = {day: DAY, date: DATE, time: TIME}
type Kind = keyof typeof KINDS

function format(iso: string, locale: string, timeZone: string | undefined, kind: Kind) {
  const date = new Date(iso)
  if (Number.isNaN(date.getTime())) return ''
  const parts = kind === 'time' ? {...TIME, hourCycle: readHourCycle()} : KINDS[kind]
  return dateFormatIn(timeZone, dateLocale(locale), parts).format(date)
}

/** By the clocks of the phone, if no zone is given. */
export const formatBookingDay = (iso: string, locale: string, timeZone?: string): string =>
  format(iso, locale, timeZone, 'day')
/** The same day in short, for lists. */
export const formatBookingDate = (iso: string, locale: string, timeZone?: string): string =>
  format(iso, locale, timeZone, 'date')
export const formatBookingTime = (iso: string, locale: string, timeZone?: string): string =>
  format(iso, locale, timeZone, 'time')

/** Whether clocks there show what the phone's do at each of these moments. */
export function hasPhonesHour(timeZone: string, moments: readonly string[]): boolean {
  const [there, here] = [timeZone, undefined].map(zone => dateFormatIn(zone, 'en', CLOCK)) as [
    Intl.DateTimeFormat,
    Intl.DateTimeFormat,
  ]
  // Writing a time is slow on a phone, and a list can have thousands. Clocks are put forward or back on the hour.
  const hours = new Map(moments.map(moment => [moment.slice(0, 13), Date.parse(moment)]))
  return [...hours.values()].every(at => Number.isNaN(at) || there.format(at) === here.format(at))
}

/** Stands where a phone told none. */
export const UNKNOWN_ZONE = 'UTC'

export interface BookedTime {
  startsAt: string
  timezone?: string | null
  bookingUnit?: string | null
}

export const isByDays = ({bookingUnit}: Pick<BookedTime, 'bookingUnit'>) =>
  bookingUnit === 'night' || bookingUnit === 'day'

/** The hours that a list of bookings tells: stays and whole days have none. */
export const bookedHours = (bookings: readonly BookedTime[]): string[] =>
  bookings.flatMap(one => (isByDays(one) ? [] : one.startsAt))

/**
 * The zone that a booking names, if its clocks show another hour than the phone. Mostly it is that of the place,
 * but some buyers were elsewhere when they chose the time: it is never shown without its name, and never to
 * the seller. The hours of a stay are those of its house, and whole days have none.
 */
export function bookedZoneOf(booking: BookedTime): string | undefined {
  const {startsAt, timezone} = booking
  if (!timezone || timezone === UNKNOWN_ZONE || isByDays(booking)) return undefined
  return hasPhonesHour(timezone, [startsAt]) ? undefined : timezone
}

/** "Casablanca" of "Africa/Casablanca". */
export const cityOfZone = (timeZone: string): string =>
  (timeZone.split('/').at(-1) ?? '').replaceAll('_', ' ')

/** A day with its time: Arabic has a comma of its own. */
export const dayAndTime = (day: string, time: string, locale: string): string =>
  `${day}${locale.startsWith('ar') ? '،' : ','} ${time}`

/** "1h 30m" */
export const durationLabel = (startsAt: string, endsAt: string, i18n: I18n): string =>
  formatDuration((Date.parse(endsAt) - Date.parse(startsAt)) / 60_000, i18n)

const LOOKED_AT = 30
const KEPT = 7

/** The next days on which a service is open. */
export function openDays(weekly?: WeeklyAvailability, today = localDateKey(new Date())): string[] {
  const isOpen = (day: string) =>
    !weekly ||
    (weekly.openWeekdays.includes(dateFromKey(day).getDay()) && !weekly.closedDates.includes(day))
  return Array.from({length: LOOKED_AT}, (_, days) => shiftKey(today, days))
    .filter(isOpen)
    .slice(0, KEPT)
}
