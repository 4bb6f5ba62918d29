/*
 * Measures pieces against the holes of a board: how far they stick out sideways, and how much each
 * kind must shrink. Both size a piece by the scale at its own hole, which cmBetween works out from
 * the near and far rows.
 */
import type {BoardArt} from '../look/board-art'
import {PIECE_CM, PIECE_DRAWN, PIECE_KINDS, pieceFoot, type SigBoard} from '../look/pieces'
import type {SigPieces} from '../seats/table'
import {cmBetween, rowMean} from './lookups'
import {ROW_CLEAR} from './measures'
import type {Spot} from './types'

/** The sides that any piece on any hole can reach, as fractions of the picture's width. */
export function pieceReach(art: BoardArt, board: SigBoard): {left: number; right: number} {
  const near = rowMean(art.pits[0])
  const far = rowMean(art.pits[3])
  let left = Number.POSITIVE_INFINITY
  let right = Number.NEGATIVE_INFINITY
  for (const {x, y} of art.pits.flat()) {
    const unit = PIECE_CM * cmBetween(near, far, y)
    for (const kind of PIECE_KINDS) {
      const foot = pieceFoot(kind, board)
      const drawn = PIECE_DRAWN[kind]
      left = Math.min(left, x - (foot.x - drawn.x0) * unit)
      right = Math.max(right, x + (drawn.x1 - foot.x) * unit)
    }
  }
  return {left, right}
}

/** How far each kind shrinks, so that a piece stays below the hole behind it. */
export function pieceScales(pits: Spot[][], board: SigBoard): Record<SigPieces, number> {
  const near = rowMean(pits[0])
  const far = rowMean(pits[3])
  const scaleOf = (kind: SigPieces) => {
    const tall = pieceFoot(kind, board).y - PIECE_DRAWN[kind].y0
    let scale = 1
    // The slice shifts the index by one, so pits[row] is the row just in front of behind.
    for (const [row, behind] of pits.slice(1).entries()) {
      for (const [col, front] of pits[row].entries()) {
        if (!behind[col]) continue
        const room = front.y - behind[col].y - ROW_CLEAR
        // The tightest hole decides, and 1 is the ceiling: 24 of room for a piece 30 tall gives
        // 0.8.
        scale = Math.min(scale, room / (tall * PIECE_CM * cmBetween(near, far, front.y)))
      }
    }
    // Rows closer together than ROW_CLEAR make the room negative.
    return Math.max(0, scale)
  }
  return {twigs: scaleOf('twigs'), shells: scaleOf('shells'), dung: scaleOf('dung')}
}
