/** The rug lies in depth: `u` goes across it, `v` from its far edge to the near one. */
const RUG = {top: 324, bottom: 452, farL: 70, farR: 480, nearL: 0, nearR: 580}

export type Point = readonly [u: number, v: number]

const short = (value: number) => Math.round(value * 100) / 100

export function at(u: number, v: number): {x: number; y: number} {
  const left = RUG.farL + (RUG.nearL - RUG.farL) * v
  const right = RUG.farR + (RUG.nearR - RUG.farR) * v
  return {x: short(left + (right - left) * u), y: short(RUG.top + (RUG.bottom - RUG.top) * v)}
}

/** The way along points of the rug. */
export const line = (points: readonly Point[]) =>
  `M${points.map(([u, v]) => `${at(u, v).x} ${at(u, v).y}`).join('L')}`

export const poly = (points: readonly Point[]) => `${line(points)}Z`

/** A rectangle of the rug, by two opposite corners. */
export const quad = (a: number, b: number, c: number, d: number) =>
  poly([
    [a, b],
    [c, b],
    [c, d],
    [a, d],
  ])

/** A square that stands on a corner. */
export const diamond = (u: number, v: number, across: number, deep: number) =>
  poly([
    [u, v - deep],
    [u + across, v],
    [u, v + deep],
    [u - across, v],
  ])
