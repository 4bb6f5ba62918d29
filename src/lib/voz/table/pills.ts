import {lookOf} from '../stage/lookups'
import {FRAME} from '../stage/measures'
import type {SigStage} from '../stage/types'

/** Where a face's pill and marks go, in points of the stage. */

/** Under its upper edge, over its lower edge, or over that and left of `right`. */
export type PillSpot = {top: number} | {foot: number; right?: number}

export const PILL_MAX_W = 120
const PILL_H = 18
/** A pill under a face lies so far over it. */
const PILL_LIFT = 12
const PILL_INSET = 4
const EDGE = 4

type Seated = Pick<SigStage, 'seats' | 'seatSide' | 'look' | 'avatar' | 'piles'>

/** Null where the seat has no room for a pill: its state is shown by a mark. */
export function pillSpot(stage: Seated, seat: number): PillSpot | null {
  const at = stage.seats[seat]
  if (!at) return null
  const isFar = stage.seatSide[seat] === 'far'
  const {size, name} = lookOf(stage, seat)
  const faceBottom = at.y + (size + FRAME) / 2
  if (name !== 'below') {
    return isFar ? {top: Math.max(faceBottom + 8 - PILL_LIFT, at.y + 9 + PILL_INSET)} : null
  }
  const foot = faceBottom + 1 - PILL_INSET
  const pile = stage.piles?.[isFar ? 1 : 0]
  const isBeside = pile?.toward === 'right' && pile.x > at.x && pile.y === at.y
  return isBeside ? {foot, right: pile.x - PILL_INSET} : {foot}
}

/** The left edge of a pill that stands in the middle of its seat, as far as the stage lets it. */
export function pillLeft(x: number, width: number, stageWidth: number, right?: number): number {
  const last = Math.min(stageWidth - EDGE, right ?? stageWidth) - width
  return Math.max(EDGE, Math.min(x - width / 2, last))
}

/** Below it the pills of the far faces have ended. */
export function farFacesFoot(stage: Seated, extra: number): number {
  const feet = stage.seats.flatMap(({y}, seat) => {
    if (stage.seatSide[seat] !== 'far') return []
    const spot = pillSpot(stage, seat)
    const face = y + (lookOf(stage, seat).size + FRAME) / 2
    return [spot && 'top' in spot ? Math.max(face, spot.top + PILL_H) : face]
  })
  return Math.max(0, ...feet) + extra
}

/** The round mark on a face where the house plays. */
export const houseMarkSize = (face: number) => Math.round(Math.max(14, face * 0.42))

export const markGlyphSize = (mark: number) => Math.round(mark * 0.62)

/** The mark of a lost line stands on the face's lower leading edge. */
export function offlineMarkAt(face: number): {start: number; top: number; size: number} {
  const size = houseMarkSize(face)
  return {start: 0, top: face + FRAME - size, size}
}
