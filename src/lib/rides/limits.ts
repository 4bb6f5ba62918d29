/** What a courier offers: a price, or minutes. */
export const OFFER_DIGITS = 6

/** What drivers tell of themselves and their car, such as its plate. */
export const LONGEST_ANSWER = 80

/** So many days ahead a ride can be booked. */
export const RIDE_DAYS = 30

/** What failed for want of an answer is tried again so much later. */
export const PAUSES = [2000, 10_000, 30_000]
