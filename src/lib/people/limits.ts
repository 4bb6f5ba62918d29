export const LONGEST_LIST_NAME = 100

/** As many numbers as the network takes at once. */
export const MOST_CONTACTS = 1000

/** How long somebody may say why they ask for a badge. */
export const LONGEST_BADGE_REASON = 500

/** Days for which somebody counts as new. */
export const NEW_FOR_DAYS = 7
