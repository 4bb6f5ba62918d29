/** A list that is scrolled further than this counts as scrolled down. */
export const SCROLLED_DOWN_LIMIT = 200
/** How far a list that stands at its top must be pulled down to ask to be left. */
export const PULL_TO_LEAVE = 120
