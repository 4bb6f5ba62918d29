/** What a guide shows people. */
export const LONGEST_OFFER = 1000

export const LONGEST_LICENCE_NUMBER = 50
