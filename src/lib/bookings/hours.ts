import type {AvailabilityRule} from '@/lib/bookings/api/resources/hours'
import {latinDigits} from '@/lib/numbers/read'
import {twoDigits} from '@/lib/strings/clock'

/** The days as the grid lists them, with 0 for Sunday. */
export const WEEK = [
  {weekday: 1, short: 'MON'},
  {weekday: 2, short: 'TUE'},
  {weekday: 3, short: 'WED'},
  {weekday: 4, short: 'THU'},
  {weekday: 5, short: 'FRI'},
  {weekday: 6, short: 'SAT'},
  {weekday: 0, short: 'SUN'},
] as const

export interface Times {
  startTime: string
  endTime: string
}

/** What a day gets that is switched on. */
export const USUAL_TIMES: Times = {startTime: '09:00:00', endTime: '17:00:00'}

export const toHHMM = (time: string) => time.slice(0, 5)

const TYPED = /^(\d{1,2}):(\d{2})(?::(\d{2}))?$/

/** A typed time as the backend writes it; null for what is none. */
export function normaliseToHHMMSS(text: string): string | null {
  const [, hours, minutes, seconds = '00'] = TYPED.exec(latinDigits(text).trim()) ?? []
  if (!hours || Number(hours) > 23 || Number(minutes) > 59) return null
  return `${twoDigits(hours)}:${minutes}:${seconds}`
}

/** The weekly ranges of each day, the earliest first. Rules for single days have no place in a week. */
export function rangesByDay(rules: readonly AvailabilityRule[] = []) {
  const days = new Map<number, AvailabilityRule[]>(WEEK.map(({weekday}) => [weekday, []]))
  for (const rule of rules) {
    if (rule.ruleType === 'weekly' && rule.weekday !== null) days.get(rule.weekday)?.push(rule)
  }
  for (const ranges of days.values()) {
    // One that was changed comes anew, and must not change places with another that begins with it.
    ranges.sort(
      (a, b) => a.startTime.localeCompare(b.startTime) || a.endTime.localeCompare(b.endTime),
    )
  }
  return days
}

/**
 * A closing time up to here can be one of the next morning. Later ones are a range that is being changed: its
 * other time is still to be typed.
 */
export const LATEST_CLOSE = '08:00:00'

/** What leaving a field means for its range: new times, nothing, or why they can't be. */
export function readTimes(
  {startTime, endTime}: Times,
  typed: {start: string; end: string},
): Times | 'same' | 'no-time' | 'backwards' {
  // What was not touched keeps its seconds.
  const read = (text: string, was: string) => (text === toHHMM(was) ? was : normaliseToHHMMSS(text))
  const next = {start: read(typed.start, startTime), end: read(typed.end, endTime)}
  if (!next.start || !next.end) return 'no-time'
  if (next.start === startTime && next.end === endTime) return 'same'
  const isNextMorning = next.end < next.start && next.end <= LATEST_CLOSE
  if (next.end <= next.start && !isNextMorning) return 'backwards'
  return {startTime: next.start, endTime: next.end}
}
