/** The words of whoever says no, buyer or seller. */
export const LONGEST_REFUSAL = 500

/** The words beside a price. */
export const LONGEST_NOTE = 1000

/** A price stands for so long, unless its seller says otherwise. */
export const USUAL_VALID_DAYS = 7

/** So far ahead a seller can propose a start. */
export const START_DAYS_AHEAD = 365

/** Of one request. */
export const QUOTE_MAX_PHOTOS = 4
