/** Time for a move. Whoever lets it pass has one made for them. */
export const TURN_MS = 20_000

/** Time after the last trick to call out a cheat. */
export const REVIEW_MS = 4000

/** Time for the move of a player who has gone away. */
export const AWAY_GRACE_MS = 12_000
