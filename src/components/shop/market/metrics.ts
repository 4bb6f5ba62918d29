/** The market's measures in points. */
export const GUTTER = 12
export const GAP = 10
export const RADIUS = 18
/**
 * For a lane that draws its tiles in windows; the market's rows are lists. `FACE` and `TALL` below are for
 * its tiles, whose measures now stand in `shapes.ts`.
 */
export const WINDOW = 64
export const FACE = 26
export const CHIP = 34
export const FIELD = 46
export const TALL = 1.12
