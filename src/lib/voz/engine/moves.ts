/*
 * Works out which moves the rules allow, without changing the match. movesFor pairs the pieces of
 * the seat in turn with the numbers in hand and tries each pair forward and backward. A try first
 * applies the limits on number and place, then gets a path from the board, then asks landingOf
 * what stands in the way and canKill whether an enemy at the end dies or shares the hole. The
 * tries share one occupancy map, which must match the state they are given.
 */
import {holeAt, homeRow, isCorner, pathCell, walkBack, walkPath} from './board'
import {
  descendFor,
  entryOpen,
  hmarMay,
  houseRule,
  inTheirHouse,
  isEdition2,
  loneOut,
  loops,
  numberPlays,
  onOneHouse,
  onTheRidge,
  other,
  plays,
  shilaOpen,
  stuckInside,
  turnTeam,
  walksLength,
} from './lookups'
import type {SigMove, SigPiece, SigState, Team} from './types'

/** The pieces on each hole that has any. */
export function occupancy(state: SigState): Map<number, SigPiece[]> {
  const {holes} = state.rules
  const on = new Map<number, SigPiece[]>()
  // The two teams count positions along their own paths, so pieces are gathered by hole, where
  // they can meet. Locked pieces are included; dead ones, at -1, are not.
  for (const piece of state.pieces) {
    if (piece.at < 0) continue
    const hole = holeAt(piece.team, piece.at, holes)
    const there = on.get(hole)
    if (there) there.push(piece)
    else on.set(hole, [piece])
  }
  return on
}

/** What the walk meets at its end, or null when a piece of its own team is in the way. */
export function landingOf(
  state: SigState,
  piece: SigPiece,
  path: number[],
  on = occupancy(state),
): {enemy: SigPiece | undefined} | null {
  const {holes, jumpOwn} = state.rules
  const last = path.length - 1
  // With jumpOwn only the last hole is looked at, so a five checks index 4 alone; otherwise
  // indexes 0 to 4 must be free of the team's other pieces.
  for (let i = jumpOwn ? last : 0; i <= last; i++) {
    const there = on.get(holeAt(piece.team, path[i], holes))
    if (there?.some(({team, id}) => team === piece.team && id !== piece.id)) return null
  }
  const end = on.get(holeAt(piece.team, path[last], holes))
  return {enemy: end?.find(({team}) => team !== piece.team)}
}

/** A piece of the team that arrives at the position by a move of `steps` kills an enemy there. */
export function canKill(state: SigState, team: Team, at: number, steps: number): boolean {
  const {holes, safeCorners, ownHomeSafe, enemyHome} = state.rules
  const cell = pathCell(team, at, holes)
  // Edition 2 leaves here, so the home rows and the tlab below matter in edition 1 only. There the
  // order counts: corners first, then the team's own home row, then the enemy's.
  if (isEdition2(state)) return !isCorner(cell, holes)
  if (safeCorners && isCorner(cell, holes)) return false
  if (cell.row === homeRow(team)) return !ownHomeSafe
  if (cell.row !== homeRow(other(team))) return true
  // The house rule takes precedence over enemyHome: a two kills there, and so does the team's only
  // piece out with whatever number it moves.
  if (houseRule(state)) return steps === 2 || loneOut(state, team)
  if (enemyHome === 'two') return steps === 2
  return enemyHome === 'free' || state.tlab[team]
}

export function tryMove(
  state: SigState,
  piece: SigPiece,
  steps: number,
  on?: Map<number, SigPiece[]>,
): SigMove | null {
  if (isEdition2(state)) return tryMoveV2(state, piece, steps, on)
  const {at, team} = piece
  const {holes} = state.rules
  if (!numberPlays(state, steps)) return null
  // Under the house rule a piece inside moves by a two only, unless it is the team's last one out.
  if (houseRule(state) && inTheirHouse(state, piece) && steps !== 2 && !loneOut(state, team)) {
    return null
  }
  const path = walkPath(at, steps, holes, loops(state, team))
  if (!path) return null
  // The path leaves out the starting hole, so this is true only for a walk that comes into the
  // house, not for one that begins on its first hole. With 12 holes, a three from 34 passes 36.
  const entering = path.includes(3 * holes)
  if (!hmarMay(steps, entering)) return null
  const entry = entering && entryOpen(state, team)
  // A null list yields undefined here, not false, so every number passes. Only a list that lacks
  // the number refuses the move.
  if (entering && !entry && descendFor(state, team)?.includes(steps) === false) return null
  const landing = landingOf(state, piece, path, on)
  if (!landing) return null
  // A first entry kills whatever enemy it meets, even where canKill would say no.
  const kills = entry || canKill(state, team, path[steps - 1], steps)
  return {...moveOf(piece, path, landing.enemy, kills), ...(entry && {entry})}
}

export function tryMoveV2(
  state: SigState,
  piece: SigPiece,
  steps: number,
  on?: Map<number, SigPiece[]>,
): SigMove | null {
  const {holes} = state.rules
  if (!numberPlays(state, steps) || stuckInside(state, piece, steps)) return null
  const path = walkPath(piece.at, steps, holes, walksLength(state, piece))
  // A two must end in the row where it began: with 12 holes, 9 to 11 is allowed and 10 to 12 is
  // not.
  if (!path || (steps === 2 && !onOneHouse(piece.at, path, holes))) return null
  const landing = landingOf(state, piece, path, on)
  return (
    landing &&
    moveOf(piece, path, landing.enemy, canKill(state, piece.team, path[steps - 1], steps))
  )
}

/** A backward move is always a kill: once for each piece, in edition 1 only during atyar. */
export function tryBack(
  state: SigState,
  piece: SigPiece,
  steps: number,
  on?: Map<number, SigPiece[]>,
): SigMove | null {
  if (isEdition2(state)) return tryBackV2(state, piece, steps, on)
  if (!state.atyar || piece.shila || !numberPlays(state, steps)) return null
  const path = walkBack(piece.at, steps)
  return path ? backKill(state, piece, path, on) : null
}

export function tryBackV2(
  state: SigState,
  piece: SigPiece,
  steps: number,
  on?: Map<number, SigPiece[]>,
): SigMove | null {
  const {holes} = state.rules
  if (!numberPlays(state, steps) || !shilaOpen(state, state.turn, piece)) return null
  if (stuckInside(state, piece, steps)) return null
  const path = walkBack(piece.at, steps)
  // Both ends must lie on the ridge. With 12 holes that is 12 to 35, so a three back from 14 would
  // end on 11 and is refused.
  if (!path || !onTheRidge(piece.at, path, holes)) return null
  if (steps === 2 && !onOneHouse(piece.at, path, holes)) return null
  return backKill(state, piece, path, on)
}

function backKill(
  state: SigState,
  piece: SigPiece,
  path: number[],
  on?: Map<number, SigPiece[]>,
): SigMove | null {
  // A blocked path and an empty last hole both leave enemy undefined, and either way there is no
  // backward move.
  const enemy = landingOf(state, piece, path, on)?.enemy
  if (!enemy || !canKill(state, piece.team, path[path.length - 1], path.length)) return null
  return {...moveOf(piece, path, enemy, true), back: true}
}

function moveOf(
  piece: SigPiece,
  path: number[],
  enemy: SigPiece | undefined,
  kills: boolean,
): SigMove {
  // At most one of kill and share is set; both are null when the last hole has no enemy.
  return {
    piece: piece.id,
    steps: path.length,
    path,
    to: path[path.length - 1],
    kill: enemy && kills ? enemy.id : null,
    share: enemy && !kills ? enemy.id : null,
  }
}

/** The legal moves of the seat in turn, or of one of its pieces. */
export function movesFor(state: SigState, only?: number): SigMove[] {
  if (state.phase !== 'moving') return []
  const team = turnTeam(state)
  // Equal numbers give equal moves, so a bank of 3, 5, 3 is tried as 5, 3. The order of this list
  // matters to callers that take the first of equal scores.
  const numbers = [...new Set(state.banked)].sort((a, b) => b - a)
  const on = occupancy(state)
  const moves: SigMove[] = []
  for (const piece of state.pieces) {
    if (piece.team !== team || piece.at < 0 || piece.locked) continue
    if ((only !== undefined && piece.id !== only) || !plays(state, state.turn, piece)) continue
    for (const steps of numbers) {
      const forward = tryMove(state, piece, steps, on)
      if (forward) moves.push(forward)
      const back = tryBack(state, piece, steps, on)
      if (back) moves.push(back)
    }
  }
  return moves
}
