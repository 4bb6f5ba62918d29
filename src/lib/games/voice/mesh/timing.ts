import type {VoiceTiming} from './types'

export const TIMING: VoiceTiming = {
  answerMs: 8000,
  connectMs: 12_000,
  graceMs: 3000,
  restartMs: 8000,
  helloQuietMs: 3000,
  iceBatchMs: 150,
  gatherMs: 400,
  captureMs: 1500,
  budget: 8,
  budgetMs: 1000,
}

const LONGEST_MS = 15_000

/** What a line rests after so many losses. Lines that were lost together don't all come back at once. */
export const backoff = (attempts: number, chance = Math.random()) =>
  Math.round(Math.min(1000 * 2 ** (attempts - 1), LONGEST_MS) * (1 + chance / 3))
