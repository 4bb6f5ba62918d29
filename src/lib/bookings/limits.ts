/** So many days ahead a time can be booked. */
export const DAYS_AHEAD = 90

/** Of one stay. */
export const MOST_DAYS = 30

/** Of one service. */
export const MAX_PHOTOS = 4

export const LONGEST_TIME_OFF_REASON = 200
