/** Who has reached it is an adult, where the own age policy is in force. */
export const MIRVAK_MIN_AGE = 18

/** Nobody younger has an account. */
export const MIN_ACCESS_AGE = 13

/** As much as the moderators' service takes, with room for the words that stand before it. */
export const LONGEST_AGE_APPEAL = 1900
