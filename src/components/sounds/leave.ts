/** A sheet has gone by then, and what follows it moves in over the screen. */
export const LEAVES_MS = 300
