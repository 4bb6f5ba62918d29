import {STEP} from './constants'
import {DrellinRun, type Recording, type RunResult} from './run'

/** One hour. */
const MOST_TICKS = Math.round(3600 / STEP)
const SLICE = 2000

/** What counts in the end: the pot of a run that was left is lost, as after a fall. */
export const finalResult = (run: DrellinRun): RunResult => ({...run.result(), score: run.safe})

export const finalRecording = (run: DrellinRun): Recording => ({
  ...run.recording(),
  score: finalResult(run).score,
})

export interface Replayed {
  score: number
  pillars: number
  /** The recording claims what it brought. */
  valid: boolean
}

/** Plays a recording again, a slice at a time. */
export function* replaying(recording: Recording, slice = SLICE): Generator<void, Replayed> {
  const run = new DrellinRun(recording.seed, {day: recording.day, replay: recording})
  const limit = Math.min(recording.ticks ?? 0, MOST_TICKS)
  while (run.tick < limit) {
    run.step()
    if (run.tick % slice === 0) yield
  }
  const {score, pillars} = finalResult(run)
  return {score, pillars, valid: score === recording.score && pillars === recording.pillars}
}

export function replayScore(recording: Recording): Replayed {
  const replay = replaying(recording, MOST_TICKS + 1)
  for (;;) {
    const {done, value} = replay.next()
    if (done) return value
  }
}
