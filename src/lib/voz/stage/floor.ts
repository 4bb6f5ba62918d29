import type {SigState} from '../engine/types'
import {PIECE_CM, PIECE_DRAWN, PIECE_KINDS, pieceFoot, type SigBoard} from '../look/pieces'
import {cmAt, pileBox} from './lookups'
import {PILE_HALF, PILE_W} from './measures'
import {restSpots} from './spots'
import type {SigStage} from './types'

/** The free ground between the two middle rows, the summit, and the throw zone. */

const FLOOR_GAP = 4
const OVER_W = 360
/** A gap so much narrower than the line still takes it. */
const OVER_FREE = 0.6

type Span = [from: number, to: number]

/** How far any piece reaches below its hole, in piece units. */
const underPit = (board: SigBoard) =>
  Math.max(...PIECE_KINDS.map(kind => PIECE_DRAWN[kind].y1 - pieceFoot(kind, board).y))

const besidePit = (board: SigBoard) => ({
  left: Math.max(...PIECE_KINDS.map(kind => pieceFoot(kind, board).x - PIECE_DRAWN[kind].x0)),
  right: Math.max(...PIECE_KINDS.map(kind => PIECE_DRAWN[kind].x1 - pieceFoot(kind, board).x)),
})

/** The lowest point of the pieces on the two middle rows: all pieces, once the play is gathered. */
export function summitFoot(stage: SigStage): number {
  const {y} = stage.pits[1][0]
  return y + PIECE_CM * underPit(stage.board) * cmAt(stage, y)
}

/** The span that the near pile takes within a band of heights. */
export function pileTaken({piles}: SigStage, top: number, tall: number): Span[] {
  if (!piles || tall <= 0) return []
  const {x, y, w, h} = pileBox(piles[0], PILE_W, PILE_HALF)
  if (top + tall + FLOOR_GAP <= y || top >= y + h + FLOOR_GAP) return []
  return [[x - FLOOR_GAP, x + w + FLOOR_GAP]]
}

/** The widest span between two ends that nothing takes. */
function clearest(taken: Span[], from: number, to: number): Span {
  let best: Span = [from, from]
  let start = from
  for (const [left, right] of [...taken, [to, to] as Span].sort(([a], [b]) => a - b)) {
    const end = Math.min(left, to)
    if (end - start > best[1] - best[0]) best = [start, end]
    start = Math.max(start, right)
  }
  return best
}

/** A left edge within a span, as near the middle of the zone as it allows. */
const nearMiddle = ({zone}: SigStage, [from, to]: Span, width: number) =>
  Math.max(from, Math.min(zone.x + (zone.w - width) / 2, to - width))

interface OverPlace {
  top: number
  left: number
  width: number
}

/** Where a line lies over the board: below the summit, and clear of the pieces. */
export function overPlace(stage: SigStage, state: SigState, pileTall = 0): OverPlace {
  const {zone, board} = stage
  const summit = summitFoot(stage)
  const top = summit + FLOOR_GAP
  const width = Math.min(OVER_W, zone.w)
  const beside = besidePit(board)
  const under = underPit(board)
  const taken: Span[] = []
  let lowest = summit
  for (const {x, y, cm} of restSpots(stage, state).values()) {
    const unit = PIECE_CM * cm
    const foot = y + under * unit
    if (foot <= top) continue
    lowest = Math.max(lowest, foot)
    taken.push([x - unit * beside.left - FLOOR_GAP, x + unit * beside.right + FLOOR_GAP])
  }
  const ends: Span = [zone.x, zone.x + zone.w]
  const within = (spans: Span[], at: number, least: number): OverPlace | undefined => {
    const span = clearest(spans, ...ends)
    const room = Math.min(width, span[1] - span[0])
    return room < least ? undefined : {top: at, left: nearMiddle(stage, span, room), width: room}
  }
  const besidePieces = within(
    [...taken, ...pileTaken(stage, top, pileTall)],
    top,
    OVER_FREE * width,
  )
  if (besidePieces) return besidePieces
  const below = lowest + FLOOR_GAP
  const past = within(pileTaken(stage, below, pileTall), below, 0)
  return past ?? {top: below, left: zone.x + (zone.w - width) / 2, width}
}
