import {HOUR, MINUTE} from '@/base/time'
import {dateFromKey, localDateKey} from '@/lib/days'
import type {Clock, Part} from './clock'

/** Which of two hours is meant by "at 5" and "à 3h": that depends on what it is for. */
export interface Usual {
  /** The part of the day, where none is said. */
  part?: Part
  /** On another day "at 5" is the first such hour from here on. */
  opens: number
  /** Before this hour "à 3h" is said like "at 3", and is as little in the night. */
  spoken: number
  /** Its small hours can be meant, too. */
  isByNight?: boolean
}
export const OUT: Usual = {opens: 6, spoken: 5}
/** A plane and a train leave early. */
export const DEPARTURE: Usual = {opens: 5, spoken: 5, isByNight: true}
/** Nobody cooks a couscous for the morning. */
export const KITCHEN: Usual = {opens: 11, spoken: 9}

/** What has just passed is still meant. */
const GRACE = 5 * MINUTE
const NIGHT_AHEAD = 8 * HOUR
/** Of the day, and of the evening. */
export const FIRST_HOUR = 5
const FIRST_OF_LUNCH = 9

/** The time that is meant; nothing where it can be either of two. */
export function instantOf(
  said: Clock,
  day: string | undefined,
  part: Part | undefined,
  now: Date,
  {opens, spoken, isByNight, part: usualPart}: Usual,
): Date | undefined {
  const isLater = day !== undefined && day > localDateKey(now)
  const from = isLater ? new Date(dateFromKey(day).setHours(opens, 0)) : now
  const isHalfSaid = said.half === 'am' || said.half === 'pm'
  const byPart = isHalfSaid ? undefined : halfByPart(part ?? usualPart, said.hour)
  const isSpoken = said.half === 'h' && said.hour > 0 && said.hour < spoken && !isByNight
  const half = byPart ?? (isSpoken ? undefined : said.half)
  const time = timeOf(said, half, from)
  const isNight = part === 'night' && time.getHours() < FIRST_HOUR
  const isOver = isLater ? isNight && said.hour < 24 : +now - +time > GRACE
  const next = isOver ? nextDay(time) : time
  const hour = next.getHours()
  // Nobody cooks for the next morning, either. A ride at 5 can be an early one.
  const isTooEarly = opens > OUT.opens && hour >= FIRST_HOUR && hour < opens
  if (isOver && !half && isTooEarly) next.setHours(hour + 12)
  const isEither = !isLater && !isHalfSaid && !byPart && said.half !== '24' && isFarNight(next, now)
  // Who has a plane to catch means the night once the afternoon's is over.
  const isMeant = isByNight && +timeOf(said, 'pm', now) <= +now
  return isEither && !isMeant ? undefined : next
}

/** Late in the evening "at 2" is in the night. Who says it at noon may mean the afternoon as well. */
const isFarNight = (time: Date, now: Date) =>
  time.getHours() > 0 && time.getHours() < FIRST_HOUR && +time - +now > NIGHT_AHEAD

export function nextDay(time: Date) {
  const next = new Date(time)
  next.setDate(next.getDate() + 1)
  return next
}

function halfByPart(part: Part | undefined, hour: number) {
  if (part === 'morning') return 'am'
  // By night 12 is midnight, and a small hour is one of the next morning.
  if (part === 'night') return hour >= FIRST_HOUR && hour < 12 ? 'pm' : 'am'
  if (part === 'evening') return 'pm'
  // Lunch at 11 is before noon.
  return part && (hour >= FIRST_OF_LUNCH && hour < 12 ? 'am' : 'pm')
}

/** Without a half of the day it is the first such hour from a time on: at nine in the morning "at 7" is the evening's. */
function timeOf({hour: said, minutes}: Clock, half: Clock['half'], from: Date): Date {
  let hour = said
  const on = (hours: number) => new Date(from).setHours(hours, minutes, 0, 0)
  if (half === 'pm' && hour < 12) hour += 12
  if (half === 'am' && hour === 12) hour = 0
  const minute = new Date(from).setSeconds(0, 0)
  if (!half && hour > 0 && hour < 12 && on(hour) < minute && on(hour + 12) > minute) hour += 12
  return new Date(on(hour))
}
