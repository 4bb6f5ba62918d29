import {cellKey, pathCell} from '../engine/board'
import {alive, choiceOpen, inTheirHouse, onRidge} from '../engine/lookups'
import type {SigMove, SigPiece, SigState, Team} from '../engine/types'
import type {Point, SigStage, Spot} from './types'

/** The play is gathered: each side stands in a line on its middle row. */
export const gathered = ({phase, duel}: SigState) => phase === 'endgame' || duel

type Holes = Pick<SigStage, 'pits' | 'holes'>

/** The hole of a position on a team's path. */
export function stepSpot({pits, holes}: Holes, team: Team, at: number): Spot {
  const {row, col} = pathCell(team, at, holes)
  return pits[row][col]
}

/** Where every piece on the board stands. */
export function restSpots(stage: Holes, state: SigState): Map<number, Spot> {
  return gathered(state) ? linedUp(stage, state) : onTheirHoles(stage, state)
}

function linedUp({pits, holes}: Holes, state: SigState): Map<number, Spot> {
  const spots = new Map<number, Spot>()
  for (const team of [0, 1] as const) {
    const pieces = alive(state, team).sort((a, b) => a.id - b.id)
    const first = Math.max(0, Math.floor((holes - pieces.length) / 2))
    for (const [k, {id}] of pieces.entries()) {
      spots.set(id, pits[team === 0 ? 1 : 2][Math.min(holes - 1, first + k)])
    }
  }
  return spots
}

/** Two pieces that share a hole stand beside each other. */
function onTheirHoles(stage: Holes, {pieces}: SigState): Map<number, Spot> {
  const {holes} = stage
  const keyOf = ({team, at}: SigPiece) => cellKey(pathCell(team, at, holes), holes)
  const standing = pieces.filter(({at}) => at >= 0)
  const crowd = new Map<number, number>()
  for (const piece of standing) crowd.set(keyOf(piece), (crowd.get(keyOf(piece)) ?? 0) + 1)
  return new Map(
    standing.map(piece => {
      const spot = stepSpot(stage, piece.team, piece.at)
      const isShared = (crowd.get(keyOf(piece)) ?? 0) > 1
      return [piece.id, isShared ? aside(spot, piece.team) : spot]
    }),
  )
}

export const aside = ({x, y, cm}: Spot, team: Team): Spot => ({
  x: x + (team === 0 ? -0.95 : 0.95) * cm,
  y,
  cm,
})

// What a finger means

/** Where the picked piece may go. */
export interface Landing {
  steps: number
  to: Spot
  /** The holes passed on the way. */
  trail: Spot[]
  kill: boolean
  entry?: true
  back?: true
}

type PitOf = (at: number) => Spot

export function landingsOf(
  moves: readonly SigMove[],
  piece: number | null,
  pitOf: PitOf,
): Landing[] {
  return moves
    .filter(move => move.piece === piece)
    .map(({steps, to, path, kill, entry, back}) => ({
      steps,
      to: pitOf(to),
      trail: path.slice(0, -1).map(pitOf),
      kill: kill !== null,
      ...(entry && {entry}),
      ...(back && {back}),
    }))
}

export const landingKey = ({steps, back}: Landing) => `${back ? 'back-' : ''}${steps}`

export interface TapTarget<T> {
  at: Spot
  what: T
}

const TAP_REACH_PT = 22
const TAP_REACH_CM = 3.6

export const tapReach = (cm: number) => Math.max(TAP_REACH_PT, TAP_REACH_CM * cm)

/** What a tap means: the nearest target in reach. Rows lie closer together than holes do. */
export function snapTap<T>(point: Point, targets: readonly TapTarget<T>[]): T | null {
  let meant: T | null = null
  let least = Number.POSITIVE_INFINITY
  for (const {at, what} of targets) {
    const dx = point.x - at.x
    const dy = point.y - at.y
    if (Math.hypot(dx, dy) > tapReach(at.cm)) continue
    const far = Math.hypot(dx, 1.2 * dy)
    if (far >= least) continue
    least = far
    meant = what
  }
  return meant
}

/** The pieces of a seat's team that other seats play, to tell whose they are. */
export function whoseTargets(
  state: SigState,
  seat: number,
  pitOf: (piece: SigPiece) => Spot,
): TapTarget<{whose: number[]}>[] {
  const team = state.seats[seat]?.team
  return state.pieces.flatMap(piece => {
    const {owners = []} = piece
    const isTheirs = piece.team === team && piece.at >= 0 && owners.length > 0
    if (!isTheirs || owners.includes(seat)) return []
    return [{at: pitOf(piece), what: {whose: [...owners]}}]
  })
}

// Pieces that walk the length of the board

/** The mark of a piece that walks on, or may be chosen to. */
export function walkerMarkOf(state: SigState, piece: SigPiece): 'marked' | 'open' | null {
  if (!state.rules.oct31 || piece.at < 0) return null
  const walker = state.walkers?.[piece.team]
  if (walker && !walker.open && walker.piece === piece.id) return 'marked'
  return inTheirHouse(state, piece) && choiceOpen(state, piece.team) ? 'open' : null
}

/**
 * Which way along its row a piece walks from a position, as the way to the next hole. At the end of
 * a row it turns: the next row leads back.
 */
export function walkerDirOf(stage: Holes, team: Team, at: number): Point {
  const {pits, holes} = stage
  const here = pathCell(team, at, holes)
  const next = at + 1 < 4 * holes ? pathCell(team, at + 1, holes) : null
  const last = at > 0 ? pathCell(team, at - 1, holes) : null
  const step = () => {
    if (next?.row === here.row) return next.col - here.col
    return last?.row === here.row ? last.col - here.col : 1
  }
  const {x, y, cm} = pits[here.row][here.col]
  const to = pits[here.row][here.col + step()]
  return to ? {x: to.x - x, y: to.y - y} : {x: 2 * cm, y: 0}
}

/** For words about where a walker stands; the app's own road is `walkerMarkOf`, which draws it. */
export function walkerPlaceOf(state: SigState, piece: SigPiece): 'house' | 'ridge' | null {
  if (inTheirHouse(state, piece)) return 'house'
  return onRidge(piece.at, state.rules.holes) ? 'ridge' : null
}

/** The piece that the last stage holds back. */
export const heldPieceOf = ({phase, waiting}: SigState): number | null =>
  phase === 'endgame' && waiting ? waiting.victim : null
