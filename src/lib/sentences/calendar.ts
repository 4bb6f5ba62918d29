import {dateFromKey, localDateKey, shiftKey} from '@/lib/days'
import {twoDigits} from '@/lib/strings/clock'

const SUNDAY = 0
const MONDAY = 1
const THURSDAY = 4
const FRIDAY = 5
const SATURDAY = 6

export interface CalendarDay {
  day: number
  month?: number
  year?: number
  on?: number
  /** It has a name: "Christmas". */
  isFeast?: boolean
}

/** A day as somebody names it, which is another one each time. */
export type Named =
  | {in: number; months?: number}
  | {weekday: number; isNext?: boolean; isInNextWeek?: boolean; weeks?: number}
  | {weekend: true; isNext?: boolean; weeks?: number; around?: CalendarDay}
  | {week: true; weeks?: number}
  | CalendarDay

export const isDay = (day: number) => day >= 1 && day <= 31

/** The next date that fits, on or after a day. */
function dateFrom(day: number, month: number | undefined, year: number | undefined, first: string) {
  const [thisYear, thisMonth] = first.split('-').map(Number)
  const months = month ? 8 : 13
  for (let at = 0; at < months; at++) {
    const index = month ? month - 1 : thisMonth! - 1 + at
    const itsYear = year ?? thisYear! + (month ? at : Math.floor(index / 12))
    const key = [itsYear, twoDigits((index % 12) + 1), twoDigits(day)].join('-')
    if (key >= first && !Number.isNaN(+dateFromKey(key))) return key
    if (year && month) return undefined
  }
  return undefined
}

/** The same day some months later, or the last one of a month that has no such day. */
export function monthsOn(key: string, months: number): string {
  const [year, month, day] = key.split('-').map(Number)
  const last = new Date(year!, month! + months, 0, 12)
  last.setDate(Math.min(day!, last.getDate()))
  return localDateKey(last)
}

export interface Days {
  from: string
  /** How many nights it means by itself. */
  nights: number
  /** Their number is a guess. */
  isGuess?: boolean
}

/**
 * "Le week-end du 9 janvier": the 9th lies in it, or just before. With a Thursday or a Monday it is a long one.
 */
function weekendAround(date: CalendarDay, first: string): Days | undefined {
  const day = daysOf(date, first)?.from
  if (!day) return undefined
  const weekday = dateFromKey(day).getDay()
  const isLong = weekday === THURSDAY || weekday === MONDAY
  const untilFriday = weekday === SUNDAY || weekday === MONDAY ? -2 - weekday : FRIDAY - weekday
  const from = weekday === THURSDAY ? day : shiftKey(day, untilFriday)
  // It may have begun.
  return from < first ? {from: first, nights: 1} : {from, nights: isLong ? 3 : 2}
}

/** The days that a name means, seen from `first` on. */
export function daysOf(named: Named, first: string): Days | undefined {
  const today = dateFromKey(first).getDay()
  const coming = (weekday: number) => shiftKey(first, (weekday - today + 7) % 7)
  const nextWeek = shiftKey(first, (MONDAY - today + 7) % 7 || 7)
  if ('in' in named)
    return {from: shiftKey(monthsOn(first, named.months ?? 0), named.in), nights: 1}
  if ('week' in named)
    return {from: shiftKey(nextWeek, 7 * (named.weeks ?? 0)), nights: 7, isGuess: true}
  if ('weekend' in named) {
    if (named.around) return weekendAround(named.around, first)
    // On a Saturday the weekend has begun, and the next one begins in six days.
    const isOn = today === SATURDAY
    const weeks = 7 * (named.weeks ?? 0)
    if (named.isNext) return {from: shiftKey(coming(FRIDAY), weeks + (isOn ? 0 : 7)), nights: 2}
    return isOn ? {from: first, nights: 1} : {from: coming(FRIDAY), nights: 2}
  }
  if ('weekday' in named) {
    const {weekday, isNext, isInNextWeek, weeks = 0} = named
    // Nobody calls today or tomorrow "next Friday".
    const isNear = isNext && (weekday - today + 7) % 7 < 2
    const day = isInNextWeek
      ? shiftKey(nextWeek, (weekday + 6) % 7)
      : shiftKey(coming(weekday), isNear ? 7 : 0)
    return {from: shiftKey(day, 7 * weeks), nights: 1}
  }
  const from = dateFrom(named.day, named.month, named.year, first)
  // "Monday 8" is an hour or a count where the 8th is no Monday.
  if (named.on !== undefined && !named.month && from && dateFromKey(from).getDay() !== named.on)
    return {from: coming(named.on), nights: 1}
  return from ? {from, nights: 1} : undefined
}
