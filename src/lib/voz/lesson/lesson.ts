import type {LessonLine} from '../coach/types'
import {newSigGame} from '../engine/engine'
import {threatenedPieces} from '../engine/house'
import {movesFor} from '../engine/moves'
import type {SigRules} from '../engine/rules'
import type {SigEvent, SigState} from '../engine/types'

/** The seat of the learner, who begins. */
export const LESSON_ME = 0

/** With these dice every kind of throw but the rarest comes within the learner's first four turns. */
const LESSON_SEED = 493548

/** The match of the lesson, under the rules that a match with an open start has on this phone. */
export const lessonGame = (rules: Partial<SigRules>): SigState =>
  newSigGame({
    rules,
    seed: LESSON_SEED,
    first: LESSON_ME,
    seats: [
      {team: 0, house: false},
      {team: 1, house: true},
    ],
  })

const isMe = (seat: number) => seat === LESSON_ME

/** What the coach comments after a step, in order. Without a step the match begins. */
export function linesOf(
  before: SigState,
  events: readonly SigEvent[],
  state: SigState,
): LessonLine[] {
  const sharib = !!state.rules.sharib
  if (events.length === 0) return isMe(state.turn) ? [{kind: 'first', sharib}] : []
  return [
    ...(isMe(before.turn) ? ownStep(events, sharib) : houseStep(events)),
    ...next(before, state),
  ]
}

function ownStep(events: readonly SigEvent[], sharib: boolean): LessonLine[] {
  // A donkey that eats the numbers is called out; there is nothing to walk.
  if (events.some(({type}) => type === 'donkey')) return []
  return events.flatMap((event): LessonLine[] => {
    if (event.type === 'throw') return [{kind: 'read', sharib, roll: event.roll.name}]
    return event.type === 'kill' ? [{kind: 'done', killed: true}] : []
  })
}

/** A move tells what it took, and a turn that ends without one why. */
function houseStep(events: readonly SigEvent[]): LessonLine[] {
  const has = (type: SigEvent['type']) => events.some(event => event.type === type)
  if (has('over')) return []
  if (has('move')) {
    const ate = events.flatMap(event => (event.type === 'kill' ? [event.victim] : []))
    return [{kind: 'house', ate, donkey: false}]
  }
  return has('pass') ? [{kind: 'house', donkey: has('donkey')}] : []
}

/** What the learner can do now. */
function next(before: SigState, state: SigState): LessonLine[] {
  if (!isMe(state.turn) || state.phase === 'over') return []
  if (state.phase === 'moving') {
    const kill = movesFor(state).some(move => move.kill !== null)
    return [{kind: 'place', kill, numbers: [...state.banked]}]
  }
  const pieces = isMe(before.turn) ? [] : threatenedPieces(state, state.seats[LESSON_ME].team)
  return [...(pieces.length > 0 ? [{kind: 'danger' as const, pieces}] : []), {kind: 'turn'}]
}
