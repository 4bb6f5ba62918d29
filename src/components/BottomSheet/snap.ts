/** How far a sheet is open. */
export enum BottomSheetSnapPoint {
  Hidden = 0,
  Partial = 1,
  Full = 2,
}

/** The heights at which a sheet can rest, in points above the bottom edge. */
export interface Stops {
  rest: number
  full: number
  canGrow: boolean
  /** Whether a finger can push the sheet away. */
  canLeave: boolean
}

/** How far ahead a let go sheet is thought to glide, in seconds. */
const GLIDE = 0.12
/** The most that a sheet can be pulled beyond its last stop. */
const GIVE = 72

/** Beyond a stop the sheet follows the finger ever more slowly. */
function give(beyond: number): number {
  'worklet'
  return GIVE * (1 - 1 / (1 + (beyond * 0.55) / GIVE))
}

export function topStop({rest, full, canGrow}: Stops): number {
  'worklet'
  return canGrow ? full : rest
}

/** The height at which a sheet is drawn that a finger has pulled to `pulled`. */
export function drawnHeight(pulled: number, stops: Stops): number {
  'worklet'
  const top = topStop(stops)
  if (pulled > top) return top + give(pulled - top)
  if (!stops.canLeave && pulled < stops.rest) return stops.rest - give(stops.rest - pulled)
  return Math.max(0, pulled)
}

/** Where a sheet comes to rest that is let go, one stop at most from where it is. Speed counts downwards. */
export function landing(height: number, speed: number, stops: Stops): BottomSheetSnapPoint {
  'worklet'
  const {rest, full, canGrow, canLeave} = stops
  const ahead = height - speed * GLIDE
  if (canGrow && height > rest) return ahead > (rest + full) / 2 ? 2 : 1
  if (canLeave && ahead < rest * 0.6) return 0
  return full <= rest ? 2 : 1
}
