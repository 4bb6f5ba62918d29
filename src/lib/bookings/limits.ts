import {shiftKey} from '@/lib/days'
import {monthOf} from './month'

/** So many days ahead a time can be booked. */
export const DAYS_AHEAD = 90

/** The calendars of nights and whole days show a year, with this month: their last day, which can be booked, too. */
export const lastDayAhead = (today: string) => shiftKey(monthOf(today, 12), -1)

/** Of one stay. */
export const MOST_DAYS = 30

/** Of one service. */
export const MAX_PHOTOS = 4

export const LONGEST_TIME_OFF_REASON = 200

/** How many digits the numbers of a service have: its minutes, its people, the hours until which cancelling is free. */
export const DURATION_DIGITS = 5
export const CAPACITY_DIGITS = 4
export const WINDOW_DIGITS = 4
