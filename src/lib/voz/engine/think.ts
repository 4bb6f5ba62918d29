import {nextFrame} from '@/base/after-frame'
import {choosing, type SigThinkOptions} from './house'
import type {SigMove, SigState} from './types'

/** A frame or two: touches and motion go on while a house player thinks. */
const SLICE_MS = 30

/**
 * `chooseSigMove` for a phone that does other things meanwhile: it lets go again and again, and gives
 * the same move for the same dice. What it thinks is counted, not how long it rests. Null, too, when the
 * move is no longer wanted.
 */
export async function thinkSigMove(
  state: SigState,
  level: number,
  random: () => number,
  isWanted: () => boolean,
  {budget, now = Date.now}: SigThinkOptions = {},
): Promise<SigMove | null> {
  let rested = 0
  const choice = choosing(state, level, random, {budget, now: () => now() - rested})
  for (;;) {
    const from = now()
    await nextFrame()
    if (!isWanted()) return null
    rested += now() - from
    const end = now() + SLICE_MS
    do {
      const {done, value} = choice.next()
      if (done) return value
    } while (now() < end)
  }
}
