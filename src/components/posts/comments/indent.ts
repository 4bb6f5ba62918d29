const STEP = 28

/** Replies to comments stand further in, but never so far that no room is left to read them. */
export const indentOf = (depth: number) => Math.min(Math.max(depth - 1, 0) * STEP, 2 * STEP)
