import {HOUR, timeOf} from '@/base/time'
import {addDays, localDateKey, parseLocalDate} from '@/lib/days'
import {dayClock} from '@/lib/strings/clock'

const QUARTER = 15 * 60_000
const MORNING = 8

/**
 * Times for which a ride can be booked: within the next hours, and the morning after those. What was
 * `chosen` before stays among them while it lies ahead.
 */
export function laterTimes(now: Date, chosen = ''): Date[] {
  const first = Math.ceil((now.getTime() + 2 * QUARTER) / QUARTER) * QUARTER
  const soon = [0, 2, 4, 8].map(quarters => new Date(first + quarters * QUARTER))
  const today = new Date(now)
  today.setHours(MORNING, 0, 0, 0)
  const morning = today > soon.at(-1)! ? today : addDays(today, 1)
  const times = new Set([...soon, morning, new Date(chosen)].map(Number))
  return [...times]
    .filter(time => time > now.getTime())
    .toSorted((a, b) => a - b)
    .map(time => new Date(time))
}

/** The time that was chosen for the ride, while it lies ahead. */
export const laterOf = ({scheduledFor}: {scheduledFor?: string}) =>
  scheduledFor && Date.parse(scheduledFor) > Date.now() ? scheduledFor : undefined

/** The booked ride that begins within an hour of this time: the first of the two can last until the second. */
export const rideAbout = <Ride extends {at: string}>(time: number, booked: readonly Ride[]) =>
  booked.find(({at}) => Math.abs(timeOf(at) - time) < HOUR)

const STEP = 5 * 60_000

/** The times of a day at which a ride can begin, in steps of five minutes: "06:05". Clocks may change on it. */
export function timesOn(day: string, now: Date): string[] {
  const midnight = parseLocalDate(day)
  if (!midnight) return []
  const soonest = Math.ceil((now.getTime() + STEP) / STEP) * STEP
  const times: string[] = []
  for (let at = Math.max(midnight.getTime(), soonest); ; at += STEP) {
    const time = new Date(at)
    if (localDateKey(time) !== day) return times
    if (!times.includes(dayClock(time))) times.push(dayClock(time))
  }
}

/** The time of a day nearest to one that was meant, among those that can be had. */
export function nearestTime(times: readonly string[], wanted: string): string | undefined {
  return times.find(time => time >= wanted) ?? times.at(-1)
}

export const dayAndTimeOf = (time: Date): [day: string, clock: string] => [
  localDateKey(time),
  dayClock(time),
]
