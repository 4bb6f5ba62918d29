/** As much as the moderators' service takes, with room for the words that stand before it. */
export const LONGEST_AGE_APPEAL = 1900
