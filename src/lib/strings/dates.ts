import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {readHourCycle} from '@/platform/locales'

type Time = Date | number | string
type DateStyle = 'full' | 'long' | 'medium' | 'short'

/** Date and time of a moment: "12 March 2026 at 9:41", or "9:41 · 12 Mar 2026". Nothing for no date. */
export function niceDate(
  i18n: I18n,
  date: Time,
  style: DateStyle | 'dot separated' = 'long',
): string {
  const moment = new Date(date)
  if (Number.isNaN(moment.getTime())) return ''
  const clock = {timeStyle: 'short', hourCycle: readHourCycle()} as const
  if (style !== 'dot separated') return i18n.date(moment, {...clock, dateStyle: style})
  const time = i18n.date(moment, clock)
  const day = i18n.date(moment, {dateStyle: 'medium'})
  return i18n._(msg({message: `${time} · ${day}`, comment: 'A time of day, then its date'}))
}

/** Whole years. Birth dates are stored as midnight in UTC; today is the day where somebody is. */
export function getAge(birthDate: Date): number {
  const today = new Date()
  const years = today.getFullYear() - birthDate.getUTCFullYear()
  const months = years * 12 + today.getMonth() - birthDate.getUTCMonth()
  const isBeforeDay = today.getDate() < birthDate.getUTCDate()
  return Math.floor((months - (isBeforeDay ? 1 : 0)) / 12)
}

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

/** "YYYY-MM-DD" of the date in UTC, as birth dates are stored; an empty text for what is no date. */
export function toSimpleDateString(date: Date | string): string {
  const moment = new Date(date)
  return Number.isNaN(moment.getTime()) ? '' : moment.toISOString().split('T')[0]
}
