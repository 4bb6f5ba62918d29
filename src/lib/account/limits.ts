/** The network takes no longer name. */
export const LONGEST_NAME = 64

/** Time that a code has to arrive before another is sent to the same number. */
export const RESEND_AFTER = 60_000

export const MIN_PASSWORD = 8
