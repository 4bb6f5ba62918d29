/**
 * Sorts a date by its local clock into a part of the day and into weekend or not. A boundary hour
 * belongs to what follows: 16:00 is evening, and on Friday already weekend.
 */
export type Moment = 'morning' | 'midday' | 'evening' | 'night'

export function momentOf(now: Date): Moment {
  const hour = now.getHours()
  if (hour < 5 || hour >= 22) return 'night'
  if (hour < 11) return 'morning'
  return hour < 16 ? 'midday' : 'evening'
}

const SUNDAY = 0
const FRIDAY = 5
const SATURDAY = 6

export function isWeekend(now: Date): boolean {
  const day = now.getDay()
  return day === SATURDAY || day === SUNDAY || (day === FRIDAY && now.getHours() >= 16)
}
