import type {Point} from '../types'

/** The mark of a piece that walks on: a chevron on the sand that points the way. */

/** Lengths in points; "reach" is the way to the next hole. */
export const WALKER = {
  /** Where the mark lies by default, as a part of the way. */
  at: 0.42,
  /** A stroke of a chevron, for the reach and within its bounds. */
  arm: 0.21,
  minArm: 8,
  maxArm: 10,
  /** What is tried where that finds no room. */
  leastArm: 6,
  line: 0.045,
  /** Between the two chevrons of a double mark. */
  gap: 0.13,
  openAlpha: 1,
  haloAlpha: 0.8,
  /** The way kept from the walker's own piece and rings, and so much more from other pieces. */
  clear: 1,
  own: 1,
  /** A mark above or below lies no farther from its hole, in centimetres of the board. */
  off: 3.5,
  /** Where there is no room at all, the mark stays so far short of the middle. */
  shy: 1,
} as const

export interface WalkerLie {
  cx: number
  cy: number
  reach: number
  arm: number
  /** The side of the square in which the mark is drawn. */
  box: number
  /** Degrees, clockwise from the right. */
  angle: number
}

export const boxFor = (arm: number, reach: number) =>
  2 * arm + reach * (WALKER.gap + 2 * WALKER.line)

export function walkerLie(pit: Point, step: Point): WalkerLie {
  const reach = Math.max(1, Math.hypot(step.x, step.y))
  const arm = Math.min(WALKER.maxArm, Math.max(WALKER.minArm, WALKER.arm * reach))
  return {
    cx: pit.x + step.x * WALKER.at,
    cy: pit.y + step.y * WALKER.at,
    reach,
    arm,
    box: boxFor(arm, reach),
    angle: (Math.atan2(step.y, step.x) * 180) / Math.PI,
  }
}

export interface Stroke {
  x: number
  y: number
  length: number
  /** Degrees. */
  turn: number
}

/** The thickness of a stroke, and how far its halo reaches beyond it. */
export function strokeSize(reach: number): {thick: number; pad: number} {
  const thick = Math.max(1.5, WALKER.line * reach)
  return {thick, pad: Math.max(1, thick * 0.5)}
}

/** The strokes of a mark that points to the right, in a square of side `box`. */
export function strokesOf({box, reach, arm}: WalkerLie, isDouble: boolean): Stroke[] {
  const depth = arm / Math.SQRT2
  const gap = isDouble ? WALKER.gap * reach : 0
  const front = box / 2 + (depth + gap) / 2
  return (isDouble ? [0, gap] : [0]).flatMap(back =>
    [-1, 1].map(side => ({
      x: front - back - depth / 2,
      y: box / 2 + (side * depth) / 2,
      length: arm,
      turn: side * -45,
    })),
  )
}

/** A stroke in two dashes. */
export const dashesOf = ({x, y, length, turn}: Stroke): Stroke[] =>
  [-1, 1].map(end => {
    const along = (end * length) / 3
    const angle = (turn * Math.PI) / 180
    return {
      x: x + along * Math.cos(angle),
      y: y + along * Math.sin(angle),
      length: length / 3,
      turn,
    }
  })
