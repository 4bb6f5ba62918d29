/*
 * Turns one lesson line into a finished card: its text, its buttons and its spot on the stage. The
 * text is made first, because the card is measured by its words and buttons before it is placed.
 * What the line speaks of becomes a list of boxes to keep clear. Nothing is stored between calls.
 */
import {msg} from '@lingui/core/macro'
import {movesFor} from '../engine/moves'
import type {SigState} from '../engine/types'
import {LESSON_ME} from '../lesson/lesson'
import {restSpots, stepSpot} from '../stage/spots'
import {bundleBox} from '../stage/throw/bundle'
import type {Box, SigStage} from '../stage/types'
import type {Translate} from '../words/call'
import {pieceClear} from './clear'
import {placeCoach} from './place'
import type {CoachPlace, LessonLine} from './types'
import {coachWords} from './words'

/** The line speaks of pieces on the board. */
export const coachOnBoard = ({kind}: LessonLine) =>
  kind === 'place' || kind === 'house' || kind === 'danger'

/** The line comes while the sticks are in the hand. */
const bundleStep = ({kind}: LessonLine) =>
  kind === 'first' || kind === 'turn' || kind === 'house' || kind === 'danger'

/** What each side has taken: the near one, the far one. */
export function killsOf({pieces}: SigState): [number, number] {
  const dead = (team: number) => pieces.filter(piece => piece.team === team && piece.at < 0).length
  // A side's takings are the other team's losses, so the near side, team 0, gets the dead of team
  // 1. With three pieces of team 1 and one of team 0 below zero, the result is [3, 1].
  return [dead(1), dead(0)]
}

/** The places that a line speaks of. */
export function coachFocus(
  stage: SigStage,
  state: SigState,
  line: LessonLine,
  pick: number | null,
): Box[] {
  const spots = restSpots(stage, state)
  const around = (ids: readonly number[]) =>
    ids.flatMap(id => {
      // An id with no resting spot adds no box.
      const spot = spots.get(id)
      return spot ? [pieceClear(stage, spot)] : []
    })
  switch (line.kind) {
    case 'place': {
      // Pick 0 is a real piece, hence the test against null and not for truth.
      if (pick === null) return []
      // The pick serves as an array index here and as a piece id in `around`, so ids must match
      // positions.
      const {team} = state.pieces[pick]
      const landings = movesFor(state, pick).map(({to}) => stepSpot(stage, team, to))
      return [...around([pick]), ...landings.map(spot => pieceClear(stage, spot))]
    }
    case 'danger':
      return around(line.pieces)
    case 'house': {
      const mine = state.seats[LESSON_ME].team
      return around(state.pieces.filter(({team, at}) => team !== mine && at >= 0).map(({id}) => id))
    }
    default:
      return []
  }
}

interface CoachContext {
  stage: SigStage
  state: SigState
  names: readonly string[]
  isRTL: boolean
  translate: Translate
  fontScale: number
  /** The sticks of this step have been thrown. */
  thrown: boolean
}

interface CoachDecision {
  line: LessonLine
  words: string
  buttons: string[]
  place: CoachPlace
}

/** What the coach says to a line, and where. `pick`: the piece that the learner picked. */
export function decide(
  line: LessonLine,
  pick: number | null,
  {stage, state, names, isRTL, translate, fontScale, thrown}: CoachContext,
): CoachDecision {
  const words = coachWords(line, translate)
  const buttons = buttonsOf(line, translate)
  // While the sticks are held, the resting pieces and the bundle are passed on too; otherwise
  // `placeCoach` takes the list of pieces as empty and leaves no room for sticks.
  const isHeld = bundleStep(line) && !thrown
  const place = placeCoach(stage, {
    words,
    buttons,
    bare: line.kind === 'done',
    board: coachOnBoard(line),
    keepClear: coachFocus(stage, state, line, pick),
    isRTL,
    names,
    kills: killsOf(state),
    scale: fontScale,
    ...(isHeld && {
      pieces: [...restSpots(stage, state).values()].map(spot => pieceClear(stage, spot)),
      sticks: bundleBox(stage),
    }),
  })
  return {line, words, buttons, place}
}

function buttonsOf({kind}: LessonLine, translate: Translate): string[] {
  if (kind === 'danger') return [translate(msg`Got it`)]
  return kind === 'done' ? [translate(msg`Play on`), translate(msg`Leave`)] : []
}
