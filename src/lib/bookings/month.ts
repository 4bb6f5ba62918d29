import type {BookingUnit} from '@/lib/bookings/api/record'
import {dateFromKey, daysBetween, keysBetween, localDateKey, shiftKey} from '@/lib/days'

/** The first day of the month that lies so many months from a day's. */
export function monthOf(day: string, months = 0): string {
  const date = dateFromKey(day)
  date.setDate(1)
  date.setMonth(date.getMonth() + months)
  return localDateKey(date)
}

/** As a date has it: 0 is Sunday. */
export type Weekday = 0 | 1

/** The weeks of a month, with nothing where a neighbour's days would be. */
export function weeksOf(month: string, weekBegins: Weekday = 1): (string | null)[][] {
  const first = monthOf(month)
  const before = (dateFromKey(first).getDay() - weekBegins + 7) % 7
  const days = keysBetween(first, shiftKey(monthOf(month, 1), -1))
  const cells = [...Array<null>(before).fill(null), ...days]
  return Array.from({length: Math.ceil(cells.length / 7)}, (_, week) =>
    Array.from({length: 7}, (_, day) => cells[week * 7 + day] ?? null),
  )
}

export interface Span {
  from?: string
  to?: string
}

export interface SpanRules {
  unit: Exclude<BookingUnit, 'slot'>
  mostDays?: number
  isFull?: (day: string) => boolean
}

/** The days that a span takes up: the day of leaving is no night. */
export const coveredDays = (unit: SpanRules['unit'], from: string, to: string): string[] =>
  keysBetween(from, unit === 'night' ? shiftKey(to, -1) : to)

/** What a tap makes of the chosen days, and why it could not do more. */
export function pickDay(
  {from, to}: Span,
  day: string,
  {unit, mostDays = Number.POSITIVE_INFINITY, isFull = () => false}: SpanRules,
): Span & {refusal?: 'too-long' | 'crosses-full'} {
  if (!from || to) return {from: day}
  if (unit === 'day' && day === from) return {from, to: day}
  if (day <= from) return {from: day}
  if (daysBetween(from, day) > mostDays) return {from, refusal: 'too-long'}
  if (coveredDays(unit, from, day).some(isFull)) return {from: day, refusal: 'crosses-full'}
  return {from, to: day}
}
