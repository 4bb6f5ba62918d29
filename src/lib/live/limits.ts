/** A line of the chat. */
export const LONGEST_LINE = 200

export const LONGEST_TITLE = 80

/** So far ahead a live can be announced. */
export const PLANNED_DAYS_AHEAD = 90

/** What begins earlier is a try: the planned live still stands. */
export const PLANNED_MINUTES_EARLY = 30

/** What the network is told of a live lapses after so long, unless it is told again. */
export const LIVE_MINUTES = 120

export const MOST_FLASH_MINUTES = 60

/** The minutes of a flash sale, as they are typed. */
export const LONGEST_FLASH_MINUTES = 6

/** A word that the chat doesn't let through. */
export const LONGEST_BLOCKED_WORD = 40

export const LONGEST_POLL_QUESTION = 140

export const LONGEST_POLL_ANSWER = 60

export const LONGEST_GOAL_TITLE = 60

/** The coins of a goal, as they are typed. */
export const LONGEST_GOAL_COINS = 7
