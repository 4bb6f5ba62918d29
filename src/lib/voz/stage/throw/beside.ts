import {benchReach} from '../clear'
import {pileBox, plateEdges} from '../lookups'
import {FRAME, PILE_HALF, PILE_W, PLATE_GAP, PROMPT_H} from '../measures'
import type {Box, SigStage} from '../types'

/** The small things beside the throw zone: the chip with the count, and the word of waiting. */

const BESIDE_GAP = 6
const NEXT_GAP = 10
const BESIDE_MIN_W = 64
const BESIDE_BAND = 24

/** A place that hangs from the side where reading begins: `right` counts from the right edge. */
interface BesidePlace {
  top: number
  left?: number
  right?: number
  maxWidth: number
}

/** The edges, from the left, of what shares the line further in. */
type NextThing = {left?: number; right?: number} | null

/** The box of the chip that shows the count. */
export function countChipBox({piles, seats, seatSide, avatar}: SigStage): Box | null {
  if (piles) return pileBox(piles[0], PILE_W, PILE_HALF)
  const seat = seats[Math.max(0, seatSide.indexOf('near'))]
  if (!seat) return null
  const x = seat.x + (avatar + FRAME) / 2 + 6
  return pileBox({x, y: seat.y, toward: 'right'}, PILE_W, PILE_HALF)
}

/** The prompt's line, or the one below it when something shares that. */
const chipTop = ({prompt}: SigStage, next: NextThing) => prompt + (next ? PROMPT_H + 4 : 0)

/** A place so far from the edge where reading begins, if the word has room there. */
function placeFrom(
  stage: SigStage,
  isLeft: boolean,
  next: NextThing,
  top: number,
  from: number,
): BesidePlace | null {
  const {w, zone} = stage
  const taken = isLeft ? w - (next?.left ?? w) : (next?.right ?? 0)
  const room = next ? w - from - taken - NEXT_GAP : Number.POSITIVE_INFINITY
  const maxWidth = Math.min(0.46 * zone.w, room)
  if (maxWidth < BESIDE_MIN_W) return null
  return isLeft ? {top, left: from, maxWidth} : {top, right: from, maxWidth}
}

/** The place of the waiting word, past the names of the bench where reading begins. */
export function placeBeside(stage: SigStage, rtl: boolean, next: NextThing): BesidePlace | null {
  const {w, zone} = stage
  const isLeft = !rtl
  const top = chipTop(stage, next)
  const reach = benchReach(stage, isLeft ? 'left' : 'right', top, top + BESIDE_BAND)
  const edge = isLeft ? zone.x : w - (zone.x + zone.w)
  const past = reach === null ? 0 : (isLeft ? reach : w - reach) + PLATE_GAP
  return placeFrom(stage, isLeft, next, top, Math.max(edge + 6, past))
}

/** The place of the waiting word, so tall, past the chip and whatever stands beside the zone. */
export function waitingPlace(
  stage: SigStage,
  rtl: boolean,
  next: NextThing,
  chip: Box | null = null,
  tall: number | null = null,
): BesidePlace | null {
  const place = placeBeside(stage, rtl, next)
  if (!place || tall === null) return place
  const isLow = place.top > chipTop(stage, null)
  const boxes = [...(chip ? [chip] : []), ...(isLow ? (stage.seatBoxes ?? []) : [])]
  if (boxes.length === 0) return place
  const moved = pastCount(stage, rtl, next, place, boxes, tall)
  return isLow && moved && moved.top + tall > plateEdges(stage).foot ? null : moved
}

export function pastCount(
  stage: SigStage,
  rtl: boolean,
  next: NextThing,
  place: BesidePlace,
  boxes: readonly Box[],
  tall: number,
): BesidePlace | null {
  const {w} = stage
  const isLeft = !rtl
  const {top} = place
  // How far from the side where reading begins a box starts and ends.
  const spans = boxes
    .map(({x, y, w: width, h}) => ({
      start: isLeft ? x : w - x - width,
      end: isLeft ? x + width : w - x,
      y,
      foot: y + h,
    }))
    .sort((a, b) => a.end - b.end)
  let now = place
  for (const {start, end, y, foot} of spans) {
    const from = now.left ?? now.right ?? 0
    const isClear =
      top + tall + BESIDE_GAP <= y ||
      top >= foot + BESIDE_GAP ||
      from >= end + BESIDE_GAP ||
      from + now.maxWidth + BESIDE_GAP <= start
    if (isClear) continue
    const moved = placeFrom(stage, isLeft, next, top, Math.max(from, end + BESIDE_GAP))
    if (!moved) return null
    now = moved
  }
  return now
}
