import type {SigPiece, SigSeat, SigState, SigWalker, Team} from './types'

/** Plain questions about a match. None of them changes it. */

export const other = (team: Team): Team => (team === 0 ? 1 : 0)

export const isEdition2 = (state: SigState) => state.rules.edition === 2

export const turnTeam = (state: SigState): Team => state.seats[state.turn].team

/** A team's seats, in seat order. */
export function handsOf(seats: SigSeat[], team: Team): number[] {
  const hands: number[] = []
  for (const [i, seat] of seats.entries()) if (seat.team === team) hands.push(i)
  return hands
}

/** For what knows a piece by its id alone; the rules themselves hand the piece on. */
export const pieceOf = (state: SigState, id: number): SigPiece | undefined => state.pieces[id]

export const alive = (state: SigState, team: Team) =>
  state.pieces.filter(piece => piece.team === team && piece.at >= 0)

const isOut = (piece: SigPiece) => !piece.locked && piece.at >= 0

export function lockedCount(state: SigState, team: Team): number {
  let count = 0
  for (const piece of state.pieces) if (piece.team === team && piece.locked) count++
  return count
}

/** The team's freed pieces on the board. */
export function piecesOut(state: SigState, team: Team): number {
  let count = 0
  for (const piece of state.pieces) if (piece.team === team && isOut(piece)) count++
  return count
}

/** The locked piece that is freed next. */
export function frontLocked(state: SigState, team: Team): SigPiece | undefined {
  let front: SigPiece | undefined
  for (const piece of state.pieces) {
    if (piece.team === team && piece.locked && piece.at > (front?.at ?? -1)) front = piece
  }
  return front
}

export const loneOut = (state: SigState, team: Team) => piecesOut(state, team) === 1

export const inTheirHouse = (state: SigState, piece: SigPiece) => piece.at >= 3 * state.rules.holes

export const onRidge = (at: number, holes: number) => at >= holes && at < 3 * holes

export const onTheRidge = (from: number, path: number[], holes: number) =>
  onRidge(from, holes) && onRidge(path[path.length - 1], holes)

/** The walk stays within one row. */
export const onOneHouse = (from: number, path: number[], holes: number) =>
  Math.floor(from / holes) === Math.floor(path[path.length - 1] / holes)

/** A piece of the team that is out stands on the ridge. */
export const outOnRidge = (state: SigState, team: Team, except?: number) =>
  state.pieces.some(
    piece =>
      piece.team === team &&
      isOut(piece) &&
      piece.id !== except &&
      onRidge(piece.at, state.rules.holes),
  )

/** During atyar a four is thrown but not played. */
export const numberPlays = (state: SigState, steps: number) => !(state.atyar && steps === 4)

// Edition 1

export const entryOpen = (state: SigState, team: Team) => state.entered?.[team] === false

export const houseRule = (state: SigState) => !isEdition2(state) && state.rules.hmarHouse

/** The numbers that carry a piece into the house when it is no first entry; null is any, as by all our rules. */
export const descendFor = (_state: SigState, _team: Team): readonly number[] | null => null

/** A donkey's two never carries a piece into the house. */
export const hmarMay = (steps: number, entering: boolean) => steps !== 2 || !entering

/** A team with one piece out keeps it moving: past the house it goes back to the ridge. */
export const loops = (state: SigState, team: Team) => !isEdition2(state) && loneOut(state, team)

// Edition 2

/** Pieces are freed from the front, so a seat's first one has the highest id. */
export function firstPiece(state: SigState, seat: number): SigPiece | undefined {
  return state.pieces.findLast(piece => piece.owners?.includes(seat))
}

export const ownsLiving = (state: SigState, seat: number) =>
  state.pieces.some(piece => piece.at >= 0 && piece.owners?.includes(seat))

/** The seat is in play. With the open start every seat is. */
export const fatir = (state: SigState, seat: number) =>
  !!state.rules.sharib || !!state.inPlay?.includes(seat) || ownsLiving(state, seat)

/** A seat moves its own pieces; one that plays without any helps with its partners'. */
export function plays(state: SigState, seat: number, piece: SigPiece): boolean {
  if (!piece.owners || piece.owners.includes(seat)) return true
  return !!state.inPlay?.includes(seat) && !ownsLiving(state, seat)
}

/** The seat lost its first piece, and a partner may bring it back with a redouf. */
export function tamenka(state: SigState, seat: number): boolean {
  const {rules, seats} = state
  if (!isEdition2(state) || rules.sharib || state.duel) return false
  if (handsOf(seats, seats[seat].team).length < 2 || state.backInPlay?.includes(seat)) return false
  const first = firstPiece(state, seat)
  if (!first) return false
  return rules.oct31 ? !fatir(state, seat) : first.at < 0
}

/**
 * The team may choose a piece in the house to walk on: it has no walker on its way, no piece on the
 * ridge, and at least two pieces out.
 */
export function choiceOpen(state: SigState, team: Team): boolean {
  if (!state.walkers || state.duel || state.phase === 'over') return false
  const walker = state.walkers[team]
  return (!walker || !!walker.open) && piecesOut(state, team) >= 2 && !outOnRidge(state, team)
}

/** The piece may leave the house for another lap. */
export function walksLength(state: SigState, piece: SigPiece): boolean {
  if (!state.walkers) return false
  if (state.walkers[piece.team]?.piece === piece.id) return true
  return inTheirHouse(state, piece) && choiceOpen(state, piece.team)
}

/** In the house only a two or a three moves a piece, unless it walks the length. */
export const stuckInside = (state: SigState, piece: SigPiece, steps: number) =>
  steps > 3 && inTheirHouse(state, piece) && !walksLength(state, piece)

/** A seat that has not spent its backward move, and is in play. */
export const mayStepBack = (state: SigState, seat: number) =>
  (state.rules.oct31 || !state.shilaSpent?.includes(seat)) && fatir(state, seat)

/** Edition 2: the seat may still make a backward move with the piece. */
export function shilaOpen(state: SigState, seat: number, piece: SigPiece): boolean {
  if (piece.shila || !isOut(piece) || state.seats[seat].team !== piece.team) return false
  if (!plays(state, seat, piece) || !mayStepBack(state, seat)) return false
  return !!state.rules.oct31 || !loneOut(state, piece.team)
}

export const copyWalker = (walker: SigWalker | null) => walker && {...walker}
