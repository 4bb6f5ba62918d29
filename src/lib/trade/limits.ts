/** A price as people type it, with all its separators. */
export const LONGEST_PRICE = 16

/** Of somebody who buys, books or applies. */
export const LONGEST_PERSON_NAME = 100

/** With its country code, and as many blanks as people like. */
export const LONGEST_PHONE = 30

/** Of a currency's code. */
export const CURRENCY_LETTERS = 3
