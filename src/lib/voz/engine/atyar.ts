import {pathCell, pathIndex} from './board'
import {allInside, houseFull} from './contact'
import {applySig, beginAtyar, clone, type SigStep} from './engine'
import {SigError} from './errors'
import {turnTeam} from './lookups'
import {movesFor} from './moves'
import {clearTurn, endgame, passTurn} from './turn'
import type {SigEvent, SigState} from './types'

/** The table owner's call: the match goes to its endgame. Only an owner may be let in here. */
export function startAtyar(before: SigState): SigStep {
  if (!atyarMayStart(before)) throw new SigError('atyar-not-now')
  const state = clone(before)
  const events: SigEvent[] = []
  const underWay = state.phase === 'moving' || state.chain.length > 0 || state.banked.length > 0
  beginAtyar(state, events, 'owner')
  clearTurn(state)
  if (!endgame(state, events) && underWay) passTurn(state, [], events)
  return {state, events}
}

/** One side has gathered in the house, and the seat in turn has no kill in hand. */
export function atyarMayStart(state: SigState): boolean {
  if (!state.rules.atyar || state.atyar) return false
  const gathered = ([0, 1] as const).some(team => houseFull(state, team) && allInside(state, team))
  return gathered && !killInHand(state)
}

const ANSWERS_KEPT = 32
const answers = new Map<string, boolean>()

/** The banked numbers hold a kill on the stretch that pieces past the turn can step back to. */
export function killInHand(state: SigState): boolean {
  if (state.banked.length === 0) return false
  const {holes} = state.rules
  const team = turnTeam(state)
  const near = state.pieces.some(piece => {
    if (piece.team === team || piece.at < 0) return false
    const at = pathIndex(team, pathCell(piece.team, piece.at, holes), holes)
    return at >= 2 * holes - 6 && at <= 2 * holes - 2
  })
  if (!near) return false

  const {rules, seats, turn, phase, banked, pieces, walkers, shilaSpent} = state
  const key = JSON.stringify([rules, seats, turn, phase, banked, pieces, walkers, shilaSpent])
  const known = answers.get(key)
  if (known !== undefined) return known
  if (answers.size >= ANSWERS_KEPT) answers.delete(answers.keys().next().value!)
  const answer = searchKill(state)
  answers.set(key, answer)
  return answer
}

const SEARCH_BUDGET = 400

/** Whether some order of the banked numbers kills. A search that takes too long counts as yes. */
export function searchKill(state: SigState): boolean {
  const seen = new Set<string>()
  let budget = SEARCH_BUDGET
  const search = (node: SigState): boolean => {
    const moves = movesFor(node)
    if (moves.some(move => move.kill !== null)) return true
    if (node.banked.length < 2) return false
    return moves.some(({piece, steps, back}) => {
      if (budget-- <= 0) return true
      const next = applySig(node, {type: 'move', seat: node.turn, piece, steps, back}).state
      if (next.phase !== 'moving' || next.turn !== node.turn) return false
      const key = positionKey(next)
      if (seen.has(key)) return false
      seen.add(key)
      return search(next)
    })
  }
  return search({...state, phase: 'moving'})
}

const positionKey = (state: SigState) =>
  JSON.stringify([state.pieces.map(piece => piece.at), [...state.banked].sort(), state.walkers])
