import {CRY} from '../look/pieces'
import {isAloneAcross, isSmall, lookOf} from './lookups'
import {CHIP, CRY_GAP, FRAME, LANE_GAP} from './measures'
import type {SigStage} from './types'

/** What a cry keeps free at the window's edge. */
const CORNER = 62

/** Where the cry of the only one across opens: beside the face, away from the name. */
export function cryBeside(stage: SigStage, seat: number, pushed: boolean) {
  if (!isAloneAcross(stage, seat)) return null
  const {x} = stage.seats[seat]
  const {size, name} = lookOf(stage, seat)
  const {w, insets} = stage
  const side: 'left' | 'right' = name === 'left' ? 'right' : 'left'
  const out = CRY_GAP + (pushed ? 64 : 0)
  const room = side === 'left' ? x - insets.left : w - insets.right - x
  const maxWidth = Math.max(0, Math.min(CRY.w, room - (size + FRAME) / 2 - out - CORNER))
  return {side, out, maxWidth}
}

/** The seat's state is told in the lane beside its face. */
export function statusInLane(stage: SigStage, seat: number): boolean {
  const {size, name} = lookOf(stage, seat)
  if (isSmall(size)) return false
  return stage.seatSide[seat] === 'near' ? name === 'below' : isAloneAcross(stage, seat)
}

/** The cry of the only face across opens beyond its lane. */
const LANE_W = 64 - LANE_GAP
/** A narrower lane has no room for a word. */
const LANE_LEAST = 44

/** The lane of a seat: on which side of the face it lies, away from the name, and how wide it is. */
export function laneOf(stage: SigStage, seat: number) {
  if (!statusInLane(stage, seat)) return null
  const {x} = stage.seats[seat]
  const {size, name} = lookOf(stage, seat)
  if (name !== 'below') {
    return {side: name === 'left' ? ('right' as const) : ('left' as const), width: LANE_W}
  }
  // A near face has its lane towards the sand, as far as no stick falls there.
  const {zone, w} = stage
  const isLeft = x < w / 2
  const reach = (size + FRAME) / 2 + LANE_GAP
  const room = isLeft ? zone.x - x - reach : x - reach - zone.x - zone.w
  if (room < LANE_LEAST) return null
  return {side: isLeft ? ('right' as const) : ('left' as const), width: Math.min(LANE_W, room)}
}

/**
 * A row of chips has room when each is as wide as the widest. Unmeasured chips count as fitting. For a row
 * that may break; no row of the app asks.
 */
export function chipsFitEvenly(
  width: number,
  chipWidths: readonly number[],
  withArt: boolean,
): boolean {
  if (width <= 0 || chipWidths.length === 0 || chipWidths.some(chip => chip <= 0)) return true
  const count = chipWidths.length
  const art = withArt ? CHIP.ART + CHIP.GAP : 0
  const each = Math.max(...chipWidths) + 2 * CHIP.PAD + art + 1
  return count * each + (count - 1) * CHIP.ROW_GAP <= width
}
