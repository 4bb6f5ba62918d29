/** A throwing stick. */
import {
  blend,
  type Camera,
  cross,
  dot,
  line,
  minus,
  type Paint,
  type Point,
  type Spot,
  solid,
  times,
  unit,
} from './kit'

const BARK = ['#2E1018', '#9A5634', '#EDB274', '#FFF0CC']
const PAINT = ['#2A0B18', '#7A2420', '#D65A30', '#FFD9A0']
const CUT = ['#5A2A22', '#E8A566', '#FFE9C0']

/** Where light comes from (the longer, the brighter), and how much there is without it. */
export interface Light {
  sun: Spot
  sky: number
}

const under =
  ({sun, sky}: Light) =>
  (colours: string[]): Paint =>
  ({normal, facing}) => {
    const lit = sky + 0.3 * Math.max(0, normal[1]) + 1.5 * Math.max(0, dot(normal, sun))
    return blend(colours, lit + 0.75 * (1 - facing) ** 2.2)
  }

export interface Stick {
  at: Spot
  way: Spot
  /** How far it has rolled: at 0 we see the bark, after half a turn the painted side. */
  roll: number
}

/** Half a round branch: the bark side is round, the split side flat and painted. */
export function stick(see: Camera, light: Light, {at, way, roll}: Stick) {
  const LONG = 1.5
  const THICK = 0.125
  const ROUND = 14
  const PARTS = 14
  const lit = under(light)
  const along = unit(way)
  const side = unit(cross(along, minus(see.at, at)))
  const up = cross(side, along)
  const place = (t: number, angle: number, r: number) => {
    const s = Math.cos(angle + roll) * r
    const u = Math.sin(angle + roll) * r
    return at.map((v, i) => v + (along[i] * t * LONG) / 2 + side[i] * s + up[i] * u) as Spot
  }
  const wide = (t: number) => THICK * (1 - 0.3 * Math.abs(t) ** 5)
  const body = solid(see)
  for (const k of times(PARTS, k => k)) {
    const [t, next] = [k, k + 1].map(value => (value / PARTS) * 2 - 1)
    const part = (from: number, to: number) => [
      place(t, from, wide(t)),
      place(next, from, wide(next)),
      place(next, to, wide(next)),
      place(t, to, wide(t)),
    ]
    const middle = (t + next) / 2
    for (const a of times(ROUND, a => a))
      body.add(
        part((a / ROUND) * Math.PI, ((a + 1) / ROUND) * Math.PI),
        place(middle, 0, 0),
        lit(BARK),
      )
    body.add(part(0, Math.PI), place(middle, Math.PI / 2, THICK), lit(PAINT))
  }
  for (const t of [-1, 1])
    body.add(
      times(ROUND + 1, a => place(t, (a / ROUND) * Math.PI, wide(t))),
      at,
      lit(CUT),
    )

  // What was cut into the painted side: bands near the ends, diamonds between them.
  const outward = unit(minus(at, place(0, Math.PI / 2, 1)))
  const facing = dot(outward, unit(minus(see.at, at)))
  const mark = (corners: Point[]) =>
    `<path d="${line(
      corners.map(([t, across]) =>
        see.flat(place(t, across > 0 ? 0 : Math.PI, Math.abs(across) * wide(t))),
      ),
      true,
    )}" fill="${blend(['#B4623A', '#FFD08A', '#FFF1CC'], 0.3 + 0.5 * facing)}"/>`
  const bands = [-0.82, -0.72, 0.69, 0.79].map(t =>
    mark([
      [t, -0.97],
      [t + 0.035, -0.97],
      [t + 0.035, 0.97],
      [t, 0.97],
    ]),
  )
  const diamonds = times(5, i => (i - 2) * 0.25).map(t =>
    mark([
      [t - 0.09, 0],
      [t, -0.7],
      [t + 0.09, 0],
      [t, 0.7],
    ]),
  )
  return {
    far: see(at)[2],
    svg: body.svg() + (facing > 0.04 ? [...bands, ...diamonds].join('') : ''),
  }
}
