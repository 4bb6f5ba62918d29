/*
 * Chooses between a card at the bottom, one at the top where reading starts, and one at the top
 * with the sides flipped. All three are worked out first, at a capped text scale, and then tested
 * in an order that depends on whether the line is about the board. The bottom card is searched for
 * over several text sizes and may come back as null, while the top always yields a place. Boxes
 * are in stage coordinates, and the edges beside them are distances from the stage's borders.
 */
import type {Box, SigStage} from '../stage/types'
import {COACH_CARD, cardHeight, lowSizes, twoLineWidth} from './card'
import {clearOf, farClear, nearClear} from './clear'
import type {CoachOptions, CoachPlace} from './types'

/** Where the coach's card goes, so that it covers nothing that it speaks of. */

const {MIN_W, MAX_W, MAX_W_LOW, MAX_SCALE} = COACH_CARD
const TOP_SIDE_PAD = 8
const COACH_GAP = 8
/** Beside the sticks the card may stand so far above the prompt's line. */
const STICKS_ROOM = 30

/** The free width beside the far faces, whatever their height. */
function band(x0: number, x1: number, blocks: readonly Box[], side: 'left' | 'right') {
  // Each face that overlaps the band cuts it, so the left band ends before its first face and the
  // right one starts after its last. From 55 to 422 with a face at x 300, the left band ends at
  // 292 and is 237 wide.
  let from = x0
  let to = x1
  for (const {x, w} of blocks) {
    if (x + w <= from || x >= to) continue
    // The clamp keeps the width at zero or more when a face stands on the very edge of the band.
    if (side === 'left') to = Math.max(from, x - COACH_GAP)
    else from = Math.min(to, x + w + COACH_GAP)
  }
  return {from, to, width: to - from}
}

export function topPlace(
  stage: SigStage,
  options: CoachOptions,
  flip = false,
  scale = 1,
): CoachPlace {
  const {w, insets} = stage
  const top = insets.top + 10
  const blocks = farClear(stage, options.names, options.kills[1])
  const bands = {
    left: band(insets.left + TOP_SIDE_PAD, w / 2, blocks, 'left'),
    right: band(w / 2, w - insets.right - TOP_SIDE_PAD, blocks, 'right'),
  }
  const other = {left: 'right', right: 'left'} as const
  const reading = options.isRTL ? 'right' : 'left'
  // The reading side is given up only when it is too narrow and the other side is wider.
  const isTight = bands[reading].width < MIN_W && bands[other[reading]].width > bands[reading].width
  const side = flip || isTight ? other[reading] : reading
  const {from, to, width: room} = bands[side]
  // A room below `MIN_W` still gives a card of `MIN_W`, which then reaches past the band.
  const width = Math.max(MIN_W, Math.min(MAX_W, room))
  const height = cardHeight(options, width, 'top', scale)
  const x = side === 'left' ? from : to - width
  const edge = side === 'left' ? {left: from} : {right: w - to}
  return {dock: 'top', ...edge, top, width, scale, box: {x, y: top, w: width, h: height}}
}

interface LowPlace {
  place: CoachPlace
  fits: boolean
}

export function bottomPlace(
  stage: SigStage,
  options: CoachOptions,
  scale = 1,
  wrap = false,
  overNumbers = false,
): LowPlace | null {
  const {w, h, insets, prompt} = stage
  const {names, kills, isRTL, sticks} = options
  let from = insets.left + 12
  let to = w - insets.right - 12
  for (const {x, w: wide} of nearClear(stage, names, kills[0], isRTL, !overNumbers)) {
    if (x + wide / 2 < w / 2) from = Math.max(from, x + wide + COACH_GAP + 2)
    else to = Math.min(to, x - COACH_GAP - 2)
  }
  if (sticks) {
    const after = sticks.x + sticks.w + COACH_GAP + 2
    const before = sticks.x - COACH_GAP - 2
    // The card takes the wider side of the sticks, and the right one on a tie. With 59 to 832 free
    // and sticks from 400 to 500, the right leaves 322 and the left 331, so `to` becomes 390.
    if (to - after >= before - from) from = Math.max(from, after)
    else to = Math.min(to, before)
  }
  if (to - from < MIN_W) return null
  const wished = Math.max(MAX_W - 60, twoLineWidth(options, scale))
  const width = Math.min(to - from, MAX_W_LOW, wished)
  const height = cardHeight(options, width, 'bottom', scale, wrap)
  const bottom = insets.bottom + 6
  // The card hangs from its bottom edge, so more lines push its top up towards the prompt, and
  // that top decides whether it fits.
  const y = h - bottom - height
  return {
    place: {
      dock: 'bottom',
      right: w - to,
      bottom,
      width,
      scale,
      box: {x: to - width, y, w: width, h: height},
    },
    fits: y >= prompt - (sticks ? STICKS_ROOM : 0),
  }
}

/**
 * The largest text that fits at the bottom. No number is written before the sticks are thrown, so the
 * card may take that place then; and rather than the pieces that it speaks of it covers the sticks.
 */
function lowPlace(stage: SigStage, options: CoachOptions, scale: number): LowPlace | null {
  let any: LowPlace | null = null
  for (const size of lowSizes(scale)) {
    for (const overNumbers of options.sticks ? [false, true] : [false]) {
      const low = bottomPlace(stage, options, size, true, overNumbers)
      if (low?.fits) return low
      // The first place found is kept even though it does not fit, as a fallback when no size
      // does.
      any ??= low
    }
  }
  if (!options.board || !options.sticks) return any
  // The second pass has no sticks, so it cannot recurse again.
  return lowPlace(stage, {...options, sticks: undefined}, scale) ?? any
}

export function placeCoach(stage: SigStage, options: CoachOptions): CoachPlace {
  const scale = Math.min(options.scale ?? 1, MAX_SCALE)
  const low = lowPlace(stage, options, scale)
  const top = topPlace(stage, options, false, scale)
  const flipped = topPlace(stage, options, true, scale)
  if (options.board) {
    const {keepClear} = options
    if (low?.fits && clearOf(low.place.box, keepClear)) return low.place
    const free = [top, flipped].find(({box}) => clearOf(box, keepClear))
    // With no clear spot at the top, the bottom card is used even if it covers something or does
    // not fit.
    return free ?? low?.place ?? top
  }
  const pieces = options.pieces ?? []
  if (clearOf(top.box, pieces)) return top
  if (low?.fits) return low.place
  return clearOf(flipped.box, pieces) ? flipped : top
}
