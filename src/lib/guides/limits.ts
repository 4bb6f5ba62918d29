/** What a guide shows people. */
export const LONGEST_OFFER = 1000
