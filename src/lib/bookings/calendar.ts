import {MINUTE} from '@/base/time'
import {isRecord} from '@/base/values'
import type {Booking} from '@/lib/bookings/api/record'
import type {AvailabilityRule} from '@/lib/bookings/api/resources/hours'
import type {Service} from '@/lib/bookings/api/services/record'
import {isPerson} from '@/lib/bookings/booking-draft'
import {isByDays} from '@/lib/bookings/when'
import {dateFromKey, keysBetween, localDateKey, parseLocalDate, shiftKey} from '@/lib/days'
import {dateFormatIn} from '@/locale/date-format'

export const DAY_END = 24 * 60
const DEFAULT_RANGE = {hourStart: 8, hourEnd: 20}
const MIN_SPAN = 6

type Parts = Partial<Record<Intl.DateTimeFormatPartTypes, string>>

const partsIn = (timeZone: string, instant: string, parts: Intl.DateTimeFormatOptions): Parts =>
  Object.fromEntries(
    dateFormatIn(timeZone, 'en-US', parts)
      .formatToParts(new Date(instant))
      .map(({type, value}) => [type, value]),
  )

/**
 * Minutes after midnight, by the clocks of a zone. Without one they are those of the phone, as the opening
 * hours and the line of the current time are.
 */
export function minutesInTz(instant: string, timeZone?: string): number {
  const date = new Date(instant)
  if (!timeZone) return date.getHours() * 60 + date.getMinutes()
  const time = {hour: '2-digit', minute: '2-digit', hour12: false} as const
  const {hour, minute} = partsIn(timeZone, instant, time)
  // Some engines write midnight as hour 24.
  return (Number(hour) % 24) * 60 + Number(minute)
}

/** The day ("2025-03-07") that an instant falls on in a zone, or else by the phone. */
export function ymdInTz(instant: string, timeZone?: string): string {
  if (!timeZone) return localDateKey(new Date(instant))
  const date = {year: 'numeric', month: '2-digit', day: '2-digit'} as const
  const {year, month, day} = partsIn(timeZone, instant, date)
  return `${year}-${month}-${day}`
}

/** When a day ("2025-03-07") begins in a zone, or else on the phone. */
export function startOfDay(day: string, timeZone?: string): number {
  if (!timeZone) return Number(parseLocalDate(day))
  const wanted = Date.parse(`${day}T00:00:00Z`)
  /** How far clocks there are from the wanted midnight. */
  const missing = (at: number) => {
    const instant = new Date(at).toISOString()
    const midnight = Date.parse(`${ymdInTz(instant, timeZone)}T00:00:00Z`)
    return wanted - midnight - minutesInTz(instant, timeZone) * MINUTE
  }
  const near = wanted + missing(wanted)
  // Clocks can change between the two.
  const there = near + missing(near)
  // Where they are put forward at midnight, there is none: the day begins at one.
  return missing(there) > 0 ? near : there
}

export interface Buffers {
  before: number
  after: number
}

export const buffersOf = (
  services: readonly Pick<Service, 'id' | 'bufferBeforeMinutes' | 'bufferAfterMinutes'>[],
): ReadonlyMap<string, Buffers> =>
  new Map(
    services.map(({id, bufferBeforeMinutes, bufferAfterMinutes}) => [
      id,
      {before: bufferBeforeMinutes ?? 0, after: bufferAfterMinutes ?? 0},
    ]),
  )

type Timed = Pick<Booking, 'id' | 'serviceId' | 'startsAt' | 'endsAt'>

/** A booking's minutes on a day. One that began before it, or goes on after it, fills the day up to there. */
function minutesOf({startsAt, endsAt}: Pick<Timed, 'startsAt' | 'endsAt'>, day: string) {
  return {
    start: ymdInTz(startsAt) < day ? 0 : minutesInTz(startsAt),
    end: ymdInTz(endsAt) > day ? DAY_END : minutesInTz(endsAt),
  }
}

const CLOCK = /^(\d{1,2}):(\d{2})/

function minutesOfClock(clock: string | null): number | undefined {
  const [, hour, minute] = CLOCK.exec(clock ?? '') ?? []
  return hour === undefined ? undefined : Number(hour) * 60 + Number(minute)
}

type Hours = Pick<AvailabilityRule, 'ruleType' | 'weekday' | 'startTime' | 'endTime'>

type Span = [from: number, to: number]

/** When the store is open on a day of the phone. Where its clocks are others, the days around reach into it. */
function openSpans(storeHours: readonly Hours[], day: string, timeZone?: string): Span[] {
  return [-1, 0, 1].flatMap(shift => {
    const storeDay = shiftKey(day, shift)
    const weekday = dateFromKey(storeDay).getDay()
    // Counted from its end, since clocks are put forward or back in its first hours.
    const next = startOfDay(shiftKey(storeDay, 1), timeZone)
    const at = (minutes: number) => new Date(next - (DAY_END - minutes) * MINUTE).toISOString()
    return storeHours.flatMap(({ruleType, weekday: openOn, startTime, endTime}): Span[] => {
      const start = minutesOfClock(startTime)
      const end = minutesOfClock(endTime)
      if (ruleType !== 'weekly' || openOn !== weekday || start === undefined || end === undefined)
        return []
      const open = {startsAt: at(start), endsAt: at(end > start ? end : DAY_END)}
      if (ymdInTz(open.startsAt) > day || ymdInTz(open.endsAt) < day) return []
      const shown = minutesOf(open, day)
      return shown.end > shown.start ? [[shown.start, shown.end]] : []
    })
  })
}

/** The hours that a day's grid shows: all in which the store is open or somebody comes. `timeZone` is the store's. */
export function computeGridRange(
  storeHours: readonly Hours[],
  day: string,
  dayBookings: readonly Timed[],
  bufferByServiceId: ReadonlyMap<string, Buffers>,
  timeZone?: string,
): {hourStart: number; hourEnd: number} {
  const spans = openSpans(storeHours, day, timeZone)
  for (const booking of dayBookings) {
    const {start, end} = minutesOf(booking, day)
    const {before, after} = bufferByServiceId.get(booking.serviceId) ?? {before: 0, after: 0}
    // Of whoever is there since an earlier day, only the hour of leaving matters.
    const isThere = ymdInTz(booking.startsAt) < day
    if (!isThere) spans.push([start - before, end + after])
    else if (end < DAY_END) spans.push([end - 60, end + after])
  }
  const earliest = Math.min(...spans.map(([from]) => from))
  const latest = Math.max(...spans.map(([, to]) => to))
  if (!spans.length || latest <= earliest) return DEFAULT_RANGE
  const hourStart = Math.max(0, Math.floor(earliest / 60))
  const hourEnd = Math.min(24, Math.ceil(latest / 60))
  if (hourEnd - hourStart >= MIN_SPAN) return {hourStart, hourEnd}
  const widened = Math.min(24, hourStart + MIN_SPAN)
  return {hourStart: Math.max(0, widened - MIN_SPAN), hourEnd: widened}
}

type Shared = Timed & Partial<Pick<Booking, 'status' | 'bookingUnit' | 'resources'>>

/**
 * The same for those who come to one lesson: for one service, at one time, to one teacher. Where nobody teaches, each room
 * or board has its own. Who did not come stands apart, and so does who stays for other days.
 */
function lessonOf({id, serviceId, startsAt, endsAt, status, bookingUnit, resources}: Shared) {
  if (!serviceId) return id
  const booked = Array.isArray(resources) ? resources.filter(isRecord) : []
  const people = booked.filter(isPerson)
  const who = (people.length ? people : booked).map(one => one.id ?? one.name).sort()
  const until = isByDays({bookingUnit}) && endsAt
  return [serviceId, Date.parse(startsAt), until, status === 'no_show', ...who].join()
}

export interface Placed<Booked> {
  /** Stays the same while others join them, or leave. */
  key: string
  /** All who come to the same lesson. */
  bookings: [Booked, ...Booked[]]
  /** Minutes after midnight, without the buffers around it. */
  start: number
  end: number
  /** Which of so many columns it stands in: bookings at the same time stand side by side. */
  column: number
  columns: number
}

/** Where the bookings of a day stand in its grid. */
export function placeBookings<Booked extends Shared>(
  bookings: readonly Booked[],
  day: string,
): Placed<Booked>[] {
  const lessons = new Map<string, Placed<Booked>>()
  for (const booking of bookings) {
    const key = lessonOf(booking)
    const {start, end} = minutesOf(booking, day)
    const lesson = lessons.get(key)
    lesson?.bookings.push(booking)
    if (lesson) lesson.end = Math.max(lesson.end, end)
    else lessons.set(key, {key, bookings: [booking], start, end, column: 0, columns: 1})
  }
  const inOrder = [...lessons.values()].sort((a, b) => a.start - b.start || b.end - a.end)
  // Those that overlap, also by way of others, share their columns.
  let group: Placed<Booked>[] = []
  let groupEnd = Number.NEGATIVE_INFINITY
  for (const placed of inOrder) {
    if (placed.start >= groupEnd) group = []
    const taken = group.filter(({end}) => end > placed.start).map(({column}) => column)
    while (taken.includes(placed.column)) placed.column++
    group.push(placed)
    const columns = Math.max(...group.map(({column}) => column)) + 1
    for (const one of group) one.columns = columns
    groupEnd = Math.max(groupEnd, placed.end)
  }
  return inOrder
}

/** When somebody can begin within an hour of the grid: as soon as nobody is there, else as it begins. */
export function freeFrom(
  placed: readonly Pick<Placed<unknown>, 'start' | 'end'>[],
  hour: number,
): number {
  const first = hour * 60
  const inOrder = [...placed].sort((a, b) => a.start - b.start)
  const free = inOrder.reduce((at, {start, end}) => (start <= at && end > at ? end : at), first)
  return free < first + 60 ? free : first
}

const AWAY: readonly string[] = ['cancelled_customer', 'cancelled_seller', 'rescheduled']

type Dated = Partial<Pick<Booking, 'bookingUnit' | 'dateFrom' | 'dateTo'>>

function daysOf({startsAt, endsAt, bookingUnit, dateFrom, dateTo}: Timed & Dated) {
  // A whole day is the same one by all clocks.
  if (bookingUnit === 'day' && dateFrom) return keysBetween(dateFrom, dateTo ?? dateFrom)
  // What ends at midnight has nothing of the day that begins then.
  const last = new Date(Math.max(Date.parse(startsAt), Date.parse(endsAt) - 1)).toISOString()
  return keysBetween(ymdInTz(startsAt), ymdInTz(last))
}

/** What takes, or took, its time: by each day that it reaches into. A stay stands on all of its days. */
export function bookingsByDay<Booked extends Timed & Dated & Pick<Booking, 'status'>>(
  bookings: readonly Booked[],
): ReadonlyMap<string, Booked[]> {
  const days = new Map<string, Booked[]>()
  for (const booking of bookings) {
    if (AWAY.includes(booking.status)) continue
    for (const day of daysOf(booking)) {
      days.set(day, [...(days.get(day) ?? []), booking])
    }
  }
  return days
}

/** The Monday of a day's week. */
export function mondayOf(date: Date): string {
  const monday = new Date(date)
  monday.setDate(date.getDate() - ((date.getDay() + 6) % 7))
  return localDateKey(monday)
}
