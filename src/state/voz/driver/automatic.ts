import {redoufTargets} from '@/lib/voz/engine/frees'
import {chooseRedouf, SIG_TABLE_THINK_MS} from '@/lib/voz/engine/house'
import {movesFor} from '@/lib/voz/engine/moves'
import {thinkSigMove} from '@/lib/voz/engine/think'
import type {SigMove, SigState} from '@/lib/voz/engine/types'
import {logger} from '@/logger'
import {moveAction, redoufKnown} from './actions'
import {guarded, type VozMatch} from './match'

/** In milliseconds. A house player takes its time, as a person would. */
const HOUSE_MOVES = {from: 380, to: 760}
const HOUSE_THROWS = {from: 450, to: 950}
const FORCED_THROW_MS = 600
const AUTO_THROW_MS = 600
/** A redouf can still be declared: somebody has to read that. */
const REDOUF_MS = 2000
const AUTO_MOVE_MS = 520

/** What may be played without a tap for the seat on turn. */
interface Automatic {
  /** 0 to 2. */
  level: number
  random: () => number
  forcedThrow: boolean
  autoThrow: boolean
  autoMove: boolean
}

/** Plans the step that comes by itself, if there is one. Gives the way to take it back. */
export function planStep(
  match: VozMatch,
  state: SigState,
  ways: Automatic,
): (() => void) | undefined {
  const {turn, phase} = state
  const seat = state.seats[turn]
  if (phase === 'over' || !seat) return undefined
  if (seat.house) {
    return phase === 'moving' ? planHouseMove(match, state, ways) : planHouseThrow(match, state)
  }
  const throws = () => void match.act({type: 'throw', seat: turn})
  if (ways.forcedThrow && phase === 'throwing') return later(match, state, FORCED_THROW_MS, throws)
  if (ways.autoThrow && phase !== 'moving') {
    return later(match, state, redoufAtTurnStart(state) ? REDOUF_MS : AUTO_THROW_MS, throws)
  }
  if (!ways.autoMove || phase !== 'moving') return undefined
  const moves = movesFor(state)
  if (moves.length !== 1) return undefined
  return later(match, state, AUTO_MOVE_MS, () => void match.act(moveAction(turn, moves[0])))
}

/** A step that was planned on one state is never played on another. */
function later(match: VozMatch, state: SigState, ms: number, step: () => void): () => void {
  const timer = setTimeout(() => {
    if (match.get().state === state) step()
  }, ms)
  return () => clearTimeout(timer)
}

const between = ({from, to}: {from: number; to: number}) => from + Math.random() * (to - from)

function planHouseThrow(match: VozMatch, state: SigState) {
  return later(match, state, between(HOUSE_THROWS), () => {
    const redouf = guarded('sig: no redouf chosen', () => chooseRedouf(state))
    if (!redouf || !match.act(redouf)) match.act({type: 'throw', seat: state.turn})
  })
}

/** A house player thinks while it waits, so that the strongest player takes no longer than the others. */
function planHouseMove(match: VozMatch, state: SigState, {level, random}: Automatic) {
  let isWanted = true
  const budget = level === 2 ? SIG_TABLE_THINK_MS : undefined
  const choice = thinkSigMove(state, level, random, () => isWanted, {budget}).catch(error => {
    logger.error('sig: no move chosen', {safeMessage: String(error)})
    return null
  })
  const cancel = later(match, state, between(HOUSE_MOVES), async () => {
    const move = await choice
    if (isWanted && match.get().state === state) playHouseMove(match, state, move)
  })
  return () => {
    isWanted = false
    cancel()
  }
}

/** A match never stands still because of a choice that fails: then the first move will do. */
function playHouseMove(match: VozMatch, state: SigState, move: SigMove | null) {
  const {turn} = state
  if (move && match.act(moveAction(turn, move))) return
  if (move) logger.error('sig: house move refused', {piece: move.piece, steps: move.steps})
  movesFor(state).some(other => match.act(moveAction(turn, other)))
}

/** The turn begins, and its player may still declare a redouf. */
const redoufAtTurnStart = (state: SigState) =>
  redoufKnown(state.rules) &&
  state.chain.length === 0 &&
  redoufTargets(state, state.turn).length > 0
