import {alive, handsOf, isEdition2, other, turnTeam} from './lookups'
import type {SigEvent, SigState, Team} from './types'

/** The turn order and the ends of a match. These change the working copy they are given. */

/** Passes during atyar without a kill, after which the endgame begins (edition 1). */
export const CALM_LIMIT = 12

/** Per team, which of its seats plays next after the seat in turn. */
export function nextHands(state: SigState): [number, number] {
  const {seats, turn, hands, rules} = state
  if (hands && !rules.oct31) return [...hands]
  const team = turnTeam(state)
  const mine = handsOf(seats, team)
  const index = mine.indexOf(turn)
  const next: [number, number] = [0, 0]
  next[team] = (index + 1) % mine.length
  if (!rules.oct31) {
    const theirs = handsOf(seats, other(team))
    next[other(team)] = (team === 0 ? index : index + 1) % theirs.length
  }
  return next
}

/**
 * The sides alternate, and within a side its seats take turns. Under `oct31` a side's seats play in a
 * row before the other side's first.
 */
export function nextSeat(state: SigState): number {
  const {seats, turn, rules} = state
  const team = turnTeam(state)
  const theirs = handsOf(seats, other(team))
  if (rules.oct31) {
    const mine = handsOf(seats, team)
    return mine[mine.indexOf(turn) + 1] ?? theirs[0]
  }
  return theirs[nextHands(state)[other(team)] % theirs.length]
}

export function passTurn(state: SigState, lost: number[], events: SigEvent[]) {
  if (state.atyar && !isEdition2(state) && state.phase !== 'endgame') {
    state.calm = (state.calm ?? 0) + 1
    if (state.calm >= CALM_LIMIT && endgame(state, events)) return
  }
  const seat = state.turn
  const to = nextSeat(state)
  if (!state.rules.oct31) {
    const hands = nextHands(state)
    const team = state.seats[to].team
    hands[team] = (hands[team] + 1) % handsOf(state.seats, team).length
    state.hands = hands
  }
  state.turn = to
  clearTurn(state)
  if (state.phase !== 'endgame') state.phase = 'throwing'
  events.push({type: 'pass', seat, to, lost})
}

/** Forgets the throws of this turn. A standing redouf holds for the next turn's throws. */
export function clearTurn(state: SigState) {
  state.chain = []
  state.banked = []
  state.bankedFrees = 0
  if (state.pending) state.pending = []
  for (const redouf of state.redouf ?? []) redouf.after = 0
}

/** Begins the endgame, and tells whether that ended the match. */
export function endgame(state: SigState, events: SigEvent[]): boolean {
  events.push({type: 'endgame'})
  if (state.walkers) state.walkers = [null, null]
  if (state.rules.endgame !== 'count') {
    state.phase = 'endgame'
    state.duel = true
    return false
  }
  const lead = alive(state, 0).length - alive(state, 1).length
  finish(state, lead === 0 ? null : lead > 0 ? 0 : 1, events)
  return true
}

export function finish(state: SigState, winner: Team | null, events: SigEvent[]) {
  state.phase = 'over'
  state.winner = winner
  state.drawn = winner === null
  state.banked = []
  state.chain = []
  if (state.pending) state.pending = []
  delete state.waiting
  if (state.walkers) state.walkers = [null, null]
  events.push({type: 'over', winner})
}

/** A team without a living piece has lost. Finishes the match when that is so. */
export function checkOver(state: SigState, events: SigEvent[]): boolean {
  if (state.phase === 'over') return true
  const lost = ([0, 1] as const).find(team => alive(state, team).length === 0)
  if (lost === undefined) return false
  finish(state, other(lost), events)
  return true
}
