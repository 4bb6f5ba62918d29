import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {readHourCycle} from '@/platform/locales'

type Time = Date | number | string
/** A whole date in few words. The engine's own short one is all figures in Arabic. */
export const DATE_PARTS = {day: 'numeric', month: 'short', year: 'numeric'} as const

/** "12 March 2026". Parts, since not every phone's engine knows a date's style by its name. */
export const LONG_DATE = {day: 'numeric', month: 'long', year: 'numeric'} as const

const STYLES = {long: LONG_DATE, medium: DATE_PARTS}

/** Date and time of a moment: "12 March 2026 at 9:41", or "9:41 · 12 Mar 2026". Nothing for no date. */
export function niceDate(
  i18n: I18n,
  date: Time,
  style: keyof typeof STYLES | 'dot separated' = 'long',
): string {
  const moment = new Date(date)
  if (Number.isNaN(moment.getTime())) return ''
  const clock = {hour: 'numeric', minute: 'numeric', hourCycle: readHourCycle()} as const
  if (style !== 'dot separated') return i18n.date(moment, {...STYLES[style], ...clock})
  const time = i18n.date(moment, clock)
  const day = i18n.date(moment, DATE_PARTS)
  return i18n._(msg({message: `${time} · ${day}`, comment: 'A time of day, then its date'}))
}

/** When something comes: the hour alone for today, else the day, too. `timeZone` is for what stands beside a place's hours. */
export function soonText(i18n: I18n, at: Date | string, timeZone?: string): string {
  const time = new Date(at)
  if (Number.isNaN(time.getTime())) return ''
  const clock = {hour: 'numeric', minute: 'numeric', hourCycle: readHourCycle(), timeZone} as const
  const day = {weekday: 'short', day: 'numeric', month: 'short'} as const
  const dateOf = (one: Date) => i18n.date(one, {...DATE_PARTS, timeZone})
  const now = new Date()
  const isToday = timeZone ? dateOf(time) === dateOf(now) : simpleAreDatesEqual(time, now)
  return i18n.date(time, isToday ? clock : {...day, ...clock})
}

/** The day and hour of what is not for today, with its date. */
export function laterText(i18n: I18n, at?: string): string | undefined {
  const isLater = at !== undefined && !simpleAreDatesEqual(new Date(at), new Date())
  return isLater ? soonText(i18n, at) : undefined
}

/** Whole years. Birth dates are stored as midnight in UTC; today is the day where somebody is. */
export function getAge(birthDate: Date): number {
  const today = new Date()
  const years = today.getFullYear() - birthDate.getUTCFullYear()
  const months = years * 12 + today.getMonth() - birthDate.getUTCMonth()
  const isBeforeDay = today.getDate() < birthDate.getUTCDate()
  return Math.floor((months - (isBeforeDay ? 1 : 0)) / 12)
}

export const isUnderAge = (birthDate: Date, age: number) => getAge(birthDate) < age

/** Now, so many years ago. */
export function getDateAgo(years: number): Date {
  const date = new Date()
  date.setFullYear(date.getFullYear() - years)
  return date
}

export function simpleAreDatesEqual(a: Date, b: Date): boolean {
  return (
    a.getFullYear() === b.getFullYear() &&
    a.getMonth() === b.getMonth() &&
    a.getDate() === b.getDate()
  )
}

/**
 * "YYYY-MM-DD" of the date in UTC, as birth dates are stored; an empty text for what is no date. For forms
 * that ask for a day in UTC; the app's own road is `localDateKey`, the day where somebody is.
 */
export function toSimpleDateString(date: Date | string): string {
  const moment = new Date(date)
  return Number.isNaN(moment.getTime()) ? '' : moment.toISOString().split('T')[0]
}
