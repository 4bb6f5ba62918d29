import {sameSnap} from './game'
import type {HeardStep} from './wire'

/** Nobody wants to see all that was missed. */
const MOST_WAITING = 6

/** A match that runs on another phone, as far as this one has shown it. */
interface Followed {
  shown: HeardStep | null
  /** The board has shown it. */
  isSettled: boolean
  /** Steps that wait behind it. */
  waiting: HeardStep[]
  /** The step that the player's last action answered, until the host has spoken. */
  answering: number | null
}

export const NOTHING_HEARD: Followed = {
  shown: null,
  isSettled: true,
  waiting: [],
  answering: null,
}

/** Drawn at once, as it stands. */
const still = (step: HeardStep): HeardStep => ({...step, events: [], before: step.state})

export function withStep(now: Followed, step: HeardStep): Followed {
  const last = now.waiting.at(-1) ?? now.shown
  if (last?.key !== step.key) {
    // Whoever comes after the end, or has gone on from it, has nothing to see there.
    return {...NOTHING_HEARD, shown: step.state.phase === 'over' ? null : still(step)}
  }
  if (step.seq < last.seq || sameSnap(last, step)) return now
  if (step.seq === last.seq) {
    // Other people, and nothing to play again.
    const {names, dids, held, avatars} = step
    const renewed = {...last, names, dids, held, avatars}
    return now.waiting.length
      ? {...now, waiting: [...now.waiting.slice(0, -1), renewed]}
      : {...now, shown: renewed}
  }
  const {answering: asked} = now
  const answering = asked !== null && step.seq > asked ? null : asked
  const next = step.seq === last.seq + 1 ? {...step, before: last.state} : step
  if (now.isSettled) return {...now, shown: next, isSettled: false, answering}
  const waiting = [...now.waiting, next]
  return {...now, answering, waiting: waiting.length > MOST_WAITING ? [still(next)] : waiting}
}

/** The board has shown the step with this number. */
export function afterStep(now: Followed, seq: number): Followed {
  if (now.isSettled || now.shown?.seq !== seq) return now
  const [next, ...waiting] = now.waiting
  return next ? {...now, shown: next, waiting} : {...now, isSettled: true}
}
