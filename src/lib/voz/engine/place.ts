/*
 * Carries out a chosen move on a working copy of the match and records what happened as events.
 * place moves the piece and uses up its number, then updates the walker mark, the first entry and
 * the backward move, and only then handles the enemy on the hole. Walker marks are settled last,
 * when both teams' pieces are where they will stay. Nothing here checks again that the move is
 * legal, so it must come from the move rules for this same state.
 */
import {holeAt} from './board'
import {
  choiceOpen,
  fatir,
  firstPiece,
  inTheirHouse,
  isEdition2,
  outOnRidge,
  piecesOut,
  tamenka,
  turnTeam,
} from './lookups'
import {canKill} from './moves'
import type {SigEvent, SigMove, SigPiece, SigState, Team} from './types'

/** What happens on the holes. These change the working copy they are given. */

export function place(state: SigState, move: SigMove, events: SigEvent[]) {
  const team = turnTeam(state)
  const piece = state.pieces[move.piece]
  const from = piece.at
  // Asked before the piece moves, because both tests read where it stands now: once it has left
  // for the ridge, it would no longer count as setting out from the house.
  const marks = choiceOpen(state, team) && marksWalker(state, piece, move)
  piece.at = move.to
  // Takes out one copy only, so a bank of 4, 4 keeps a four. The number must be in the bank: an
  // index of -1 would remove the last entry instead.
  state.banked.splice(state.banked.indexOf(move.steps), 1)
  events.push({
    type: 'move',
    team,
    piece: piece.id,
    from,
    to: move.to,
    steps: move.steps,
    path: move.path,
  })
  if (state.walkers) markWalker(state, state.walkers, piece, move, marks, events)
  if (move.entry && state.entered) {
    state.entered[team] = true
    events.push({type: 'entry', team, piece: piece.id})
  }
  if (move.back) {
    piece.shila = true
    if (state.shilaSpent && !state.rules.oct31) state.shilaSpent.push(state.turn)
    events.push({type: 'shila', team, piece: piece.id})
  }
  if (move.kill !== null) kill(state, team, piece.id, state.pieces[move.kill], events)
  else if (move.share !== null) events.push({type: 'share', piece: piece.id, with: move.share})
  settleWalkers(state, events, team)
}

export function kill(
  state: SigState,
  team: Team,
  killer: number | null,
  victim: SigPiece,
  events: SigEvent[],
) {
  // The piece must be off the board before tamenkaAfter runs, which judges the owners by what they
  // still have living.
  victim.at = -1
  victim.locked = false
  events.push({type: 'kill', team, piece: killer, victim: victim.id})
  if (state.atyar) state.calm = 0
  if (isEdition2(state)) tamenkaAfter(state, victim, events)
}

/** A freed piece meets an enemy as if it had moved one step. */
export function land(state: SigState, piece: SigPiece, events: SigEvent[]) {
  const {holes} = state.rules
  const hole = holeAt(piece.team, piece.at, holes)
  const enemy = state.pieces.find(
    ({team, at}) => team !== piece.team && at >= 0 && holeAt(team, at, holes) === hole,
  )
  if (!enemy) return
  if (canKill(state, piece.team, piece.at, 1)) kill(state, piece.team, piece.id, enemy, events)
  else events.push({type: 'share', piece: piece.id, with: enemy.id})
}

/** Tells of the owners who lost, with this piece, their place in the game. */
export function tamenkaAfter(state: SigState, victim: SigPiece, events: SigEvent[]) {
  for (const seat of victim.owners ?? []) {
    if (state.rules.oct31) {
      // Under oct31 only the piece's first owner can lose its place, and only with nothing left
      // that keeps it in play.
      if (fatir(state, seat) || victim.owners?.[0] !== seat) continue
      // tamenka answers no for a seat in backInPlay, so the seat leaves that list before the
      // question is put. A list left empty is deleted.
      const back = state.backInPlay?.filter(one => one !== seat)
      if (back?.length) state.backInPlay = back
      else delete state.backInPlay
    } else if (firstPiece(state, seat) !== victim) continue
    if (tamenka(state, seat)) events.push({type: 'tamenka', seat})
  }
}

/** A piece sets out from the house with a number that no other piece there could use. */
export function marksWalker(state: SigState, piece: SigPiece, move: SigMove): boolean {
  if (move.back || !inTheirHouse(state, piece)) return false
  // A number above three moves a piece inside only when it walks the length. A two or three counts
  // when its path reaches 2 * holes, back on the ridge.
  return move.steps > 3 || move.path.includes(2 * state.rules.holes)
}

function markWalker(
  state: SigState,
  walkers: NonNullable<SigState['walkers']>,
  piece: SigPiece,
  move: SigMove,
  marks: boolean,
  events: SigEvent[],
) {
  const {team, id} = piece
  const walker = walkers[team]
  if (marks) {
    walkers[team] = {piece: id}
    events.push({type: 'walker', team, piece: id, was: walker?.piece ?? null})
  } else if (walker?.piece === id && !walker.open && move.path.includes(3 * state.rules.holes)) {
    // Coming round to the house again opens the mark, which lets choiceOpen offer the team a new
    // choice while this walker is still recorded.
    walker.open = true
    events.push({type: 'lap', team, piece: id})
  }
}

/** A walker that died, is left alone or has company on the ridge loses its mark. */
export function settleWalkers(state: SigState, events: SigEvent[], first: Team) {
  if (!state.walkers) return
  // The moving team's events come first: for team 1 the order is 1, then 0.
  for (const team of first === 0 ? ([0, 1] as const) : ([1, 0] as const)) {
    const walker = state.walkers[team]
    if (!walker) continue
    const dead = state.pieces[walker.piece].at < 0
    // The walker's own id is left out of the ridge test, or it would lose its mark by standing
    // there itself.
    if (dead || piecesOut(state, team) < 2 || outOnRidge(state, team, walker.piece)) {
      state.walkers[team] = null
      events.push({type: 'walker-off', team, piece: walker.piece})
    }
  }
}
