/** A message that is pulled this far and let go is answered. */
export const REPLY_THRESHOLD = 56
/** The row never moves further. */
export const MAX_PULL = 72
export const ICON_FROM = 8

/** How far the row follows a drag. `dir` is the sign of the way that answers. */
export function pullOf(dragged: number, dir: 1 | -1): number {
  'worklet'
  return Math.min(Math.max(dragged * dir, 0), MAX_PULL)
}

/** What a move changes: past the threshold a release answers, and the finger feels each way out. */
export function crossing(pull: number, passed: boolean): 'out' | 'back' | undefined {
  'worklet'
  if (!passed && pull >= REPLY_THRESHOLD) return 'out'
  if (passed && pull < REPLY_THRESHOLD) return 'back'
}
