/** The words of a dispute, from either side. */
export const LONGEST_COMPLAINT = 2000

export const MOST_COMPLAINT_PHOTOS = 5

export const LONGEST_DRAFT_NOTE = 500

export const LONGEST_RETURN_REASON = 1000

export const LONGEST_TRACKING_NUMBER = 60

export const LONGEST_ZONE_NAME = 80

export const LONGEST_RATE_NAME = 60

/** Who brings a parcel. */
export const LONGEST_CARRIER = 60

/** Digits of how many pieces somebody orders. */
export const QUANTITY_DIGITS = 5

export const LONGEST_EMAIL = 200

/** Digits of the days that a parcel takes. */
export const DAYS_DIGITS = 3

/** Days from the arrival of an order until its seller gets the money. */
export const ORDER_RELEASE_DAYS = 7

/** Days from the end of a booking until its seller gets the money. */
export const BOOKING_RELEASE_DAYS = 7
