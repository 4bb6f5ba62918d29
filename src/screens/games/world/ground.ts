import type {Place, Spot} from '@/lib/games/places'

/** The middle of the camp, and where one stands at first. */
export const HOME: Spot = {x: -1, z: 13}
export const START: Spot = {x: 3.2, z: 12}

/** One looks down at a slant, and yet a tall phone shows the camp whole: its depth is drawn out. */
export const SLOPE = 1.35

/** What the picture of the camp shows of the ground. */
export const CAMP = {west: -21, north: -17, wide: 47, deep: 50}

const SHOWN = {wide: 40, deep: 46}
/** The camp is left behind here. */
const EDGE = 26
/** One can lose oneself, but not for ever. */
const WORLD = 900

/** What of the screen is free for the ground. */
interface Window {
  width: number
  height: number
}

/** How many points a unit of the ground is wide. */
export const scaleFor = ({width, height}: Window) =>
  Math.max(4, Math.min(width / SHOWN.wide, height / (SHOWN.deep * SLOPE), 20))

/**
 * What the window looks at while somebody stands at a spot. In the camp it follows half the way only, so
 * that the camp stays in sight; far out it keeps the walker in the middle.
 */
export function lookAt({x, z}: Spot): Spot {
  'worklet'
  const dx = x - HOME.x
  const dz = z - HOME.z
  const far = Math.hypot(dx, dz)
  if (far === 0) return {x, z}
  const behind = far < EDGE ? far / 2 : Math.max(0, EDGE / 2 - (far - EDGE) / 4)
  return {x: x - (dx / far) * behind, z: z - (dz / far) * behind}
}

/** Further than this nobody stands from the middle of a place that they have come to. */
const NEAR = 8

/** Before a place, where one comes in. */
export function beforeOf({
  at,
  radius,
  heading = 0,
}: Pick<Place, 'at' | 'radius' | 'heading'>): Spot {
  // Beside the small ones, so that their names can still be read; before the great ones.
  const turn = heading + (radius < NEAR ? 1.1 : 0.75)
  const room = Math.min(radius, NEAR) + 1
  return {x: at.x + Math.sin(turn) * room, z: at.z + Math.cos(turn) * room}
}

const SHORTEST = 260
const LONGEST = 1600
/** Milliseconds for each unit, at a good pace. */
const PACE = 55

/** Nobody walks longer than two seconds, however far it is. */
export const walkTime = (from: Spot, to: Spot) =>
  Math.min(LONGEST, Math.max(SHORTEST, Math.hypot(to.x - from.x, to.z - from.z) * PACE))

const SPEED = 12

/** A step of a steered walk. In the open one gets ahead faster than between the tents. */
export function stepOn(at: Spot, way: Spot, seconds: number, nearest: number): Spot {
  'worklet'
  const speed = SPEED + Math.min(110, Math.max(0, nearest - EDGE) * 1.2)
  const x = at.x + way.x * speed * seconds
  const z = at.z + way.z * speed * seconds
  const far = Math.hypot(x, z)
  const back = far > WORLD ? WORLD / far : 1
  return {x: x * back, z: z * back}
}

/** A strip along the window's upper edge. */
export interface Strip {
  left: number
  width: number
}

export interface FarMark {
  x: number
  /** Where its place lies as seen from the middle of the window: 0 is to the right, a quarter turn down. */
  way: number
}

/**
 * Marks for the places that are out of sight, evenly along the strip and always in the order given.
 * `undefined` stands for a place that can be seen.
 */
export function farMarks(
  {left, width}: Strip,
  ways: readonly ({dx: number; dy: number} | undefined)[],
): (FarMark | undefined)[] {
  'worklet'
  let count = 0
  for (const way of ways) if (way) count++
  const each = width / count
  let at = 0
  return ways.map(way =>
    way ? {x: left + (at++ + 0.5) * each, way: Math.atan2(way.dy, way.dx)} : undefined,
  )
}
