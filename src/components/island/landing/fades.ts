/** Between which values of the island's growth each of them fades. */
export const LANDING_SOURCE_OUT = [0.02, 0.2] as const
export const LANDING_REST_OUT = [0, 0.45] as const
export const LANDING_CONTENT_IN = [0.04, 0.3] as const

export function fade(grow: number, [from, to]: readonly [number, number]): number {
  'worklet'
  return Math.min(1, Math.max(0, (grow - from) / (to - from)))
}

interface Point {
  x: number
  y: number
}

/** How far a flying piece is from where it lands. */
export function flight(grow: number, source: Point, target: Point) {
  'worklet'
  const left = 1 - grow
  return {
    x: (source.x - target.x) * left,
    y: (source.y - target.y) * left,
    scale: 0.9 + 0.1 * Math.min(1, Math.max(0, grow)),
  }
}
