import {latinDigits} from '@/lib/numbers/read'
import {twoDigits} from '@/lib/strings/clock'

export interface TypedDate {
  day: string
  month: string
  year: string
}

export const isComplete = ({day, month, year}: TypedDate) =>
  Boolean(day && month) && year.length === 4

/** "YYYY-MM-DD" of a day that somebody alive can have been born on, or nothing. */
export function readTypedDate({day, month, year}: TypedDate): string | undefined {
  const text = `${year}-${twoDigits(month)}-${twoDigits(day)}`
  const date = new Date(text)
  const exists = !Number.isNaN(date.getTime()) && date.toISOString().startsWith(text)
  const isPast = date.getTime() < Date.now() && date.getUTCFullYear() >= 1900
  return exists && isPast ? text : undefined
}

export function toTypedDate(date: Date | string | undefined): TypedDate {
  const moment = date ? new Date(date) : undefined
  if (!moment || Number.isNaN(moment.getTime())) return {day: '', month: '', year: ''}
  const [year, month, day] = moment.toISOString().slice(0, 10).split('-')
  return {day, month, year}
}

/** What is left of a text when only digits count, so many at most. */
export const digitsOf = (text: string, max: number) =>
  latinDigits(text).replace(/\D/g, '').slice(0, max)
