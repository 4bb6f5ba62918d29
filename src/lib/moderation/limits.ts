/** The words of a report or an appeal. */
export const LONGEST_REPORT = 2000

/** The app's own are not counted. */
export const MAX_LABELERS = 10
