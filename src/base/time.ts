// Lengths of time in milliseconds, and moments.
export const MINUTE = 60_000
export const HOUR = 3_600_000
export const DAY = 86_400_000
export const WEEK = 604_800_000

/** The moment that a text names; 0 for one that is missing, or names none. */
export const timeOf = (text: string | null | undefined) => Date.parse(text ?? '') || 0
