import {pathCell, pathIndex} from './board'
import {
  alive,
  choiceOpen,
  fatir,
  handsOf,
  inTheirHouse,
  isEdition2,
  lockedCount,
  loneOut,
  loops,
  mayStepBack,
  other,
  outOnRidge,
  walksLength,
} from './lookups'
import {tryMoveV2} from './moves'
import type {SigPiece, SigState, Team} from './types'

/** Whether the two sides can still meet. Nothing here changes the match. */

const TEAMS = [0, 1] as const

/** The row of its path, 0 to 3, from which a team's hindmost piece still has to walk. */
function hindmostRow(state: SigState, team: Team): number {
  const {holes} = state.rules
  const again = loops(state, team)
  return Math.min(
    ...alive(state, team).map(piece => {
      const row = Math.floor(piece.at / holes)
      return row === 3 && (again || walksLength(state, piece)) ? 2 : row
    }),
  )
}

/** Row r of one team's path is row 3 - r of the other's, and both walk every row the same way. */
export const noContact = (state: SigState) => hindmostRow(state, 0) + hindmostRow(state, 1) > 3

/** Every living piece of the team stands in the other's house. */
export const allInside = (state: SigState, team: Team) =>
  alive(state, team).every(piece => inTheirHouse(state, piece))

export const housesSwapped = (state: SigState) => TEAMS.every(team => allInside(state, team))

const teamMayStepBack = (state: SigState, team: Team) =>
  handsOf(state.seats, team).some(seat => mayStepBack(state, seat))

/** Edition 2: the team has pieces that will never reach the house, and nothing can kill or free them. */
export function neverSwapped(state: SigState, team: Team): boolean {
  if (!isEdition2(state)) return false
  const {holes} = state.rules
  const mine = alive(state, team)
  const short = mine.filter(piece => !inTheirHouse(state, piece))
  if (short.length === 0) return false
  if (TEAMS.some(one => lockedCount(state, one) > 0)) return false
  if (TEAMS.some(one => alive(state, one).some(piece => piece.at < 2 * holes))) return false
  if (mine.some(piece => canGo(state, piece, [2, 3, 4, 5, 6]))) return false
  const mayStep = teamMayStepBack(state, team)
  return !short.some(
    piece => (mayStep && !piece.shila && piece.at < 2 * holes + 6) || canBeSteppedOn(state, piece),
  )
}

const canGo = (state: SigState, piece: SigPiece, numbers: number[]) =>
  numbers.some(steps => tryMoveV2(state, piece, steps))

/** An enemy piece could kill this one by its backward move. */
function canBeSteppedOn(state: SigState, piece: SigPiece): boolean {
  const {holes, oct31} = state.rules
  if (piece.at === 2 * holes || piece.at === 3 * holes - 1) return false
  const enemy = other(piece.team)
  if (!teamMayStepBack(state, enemy) || (!oct31 && loneOut(state, enemy))) return false
  const hole = pathIndex(enemy, pathCell(piece.team, piece.at, holes), holes)
  return alive(state, enemy).some(
    one =>
      !one.shila &&
      !inTheirHouse(state, one) &&
      one.at - hole <= 6 &&
      !(walksLength(state, one) && canGo(state, one, [3, 4, 5, 6])),
  )
}

const sideWalks = (state: SigState, team: Team) =>
  !!state.walkers?.[team] || choiceOpen(state, team)

/** A kill is still possible, forward or by a backward move. */
export function killCanCome(state: SigState): boolean {
  if (!noContact(state)) return true
  if (!isEdition2(state)) return state.pieces.some(piece => piece.at >= 0 && !piece.shila)
  return state.pieces.some(piece => {
    if (piece.at < 0 || piece.locked || piece.shila) return false
    if (inTheirHouse(state, piece) && !(walksLength(state, piece) && hasPrey(state, piece.team))) {
      return false
    }
    const {team} = piece
    return handsOf(state.seats, team).some(
      seat =>
        (state.rules.oct31 || !state.shilaSpent?.includes(seat)) &&
        (fatir(state, seat) || lockedCount(state, team) > 0),
    )
  })
}

/** The other side has a piece on its way that a walker could meet. */
const hasPrey = (state: SigState, team: Team) =>
  sideWalks(state, other(team)) ||
  alive(state, other(team)).some(piece => !piece.locked && !inTheirHouse(state, piece))

/** The team's pieces that are out have gathered in the house. */
export function houseFull(state: SigState, team: Team): boolean {
  if (state.duel || (state.phase !== 'throwing' && state.phase !== 'moving')) return false
  if (outOnRidge(state, team)) return false
  const inside = alive(state, team).filter(piece => !piece.locked && inTheirHouse(state, piece))
  return inside.length >= 2
}
