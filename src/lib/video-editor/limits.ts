/** A stitched part of another's video, in milliseconds. */
export const SHORTEST_STITCH_MS = 1000
export const LONGEST_STITCH_MS = 30_000
