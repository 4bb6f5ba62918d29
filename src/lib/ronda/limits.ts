/** Time for the move of somebody on another phone. */
export const PERSON_TURN_MS = 30_000
