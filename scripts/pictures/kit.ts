/** What the drawings share: numbers by seed, a camera, outlines, light. */

export type Point = [x: number, y: number]
export type Spot = [x: number, y: number, z: number]

/** The same picture each time: numbers from 0 to 1 in a fixed order. */
export function seeded(seed: number) {
  let state = seed
  return (from = 0, to = 1) => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return from + (((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296) * (to - from)
  }
}

export const times = <T>(count: number, make: (at: number) => T) =>
  Array.from({length: count}, (_, at) => make(at))

/** Drawings that follow each other, as one. */
export const all = (count: number, make: (at: number) => string) => times(count, make).join('')

export const mix = (a: number, b: number, t: number) => a + (b - a) * t

const parts = (colour: string) => [1, 3, 5].map(at => Number.parseInt(colour.slice(at, at + 2), 16))

/** A colour between others, by its share of the way. */
export function blend(colours: string[], t: number) {
  const along = Math.min(Math.max(t, 0), 0.9999) * (colours.length - 1)
  const [from, to] = [colours[Math.floor(along)], colours[Math.floor(along) + 1]].map(parts)
  const mixed = from.map((value, at) => Math.round(mix(value, to[at], along % 1)))
  return `#${mixed.map(value => value.toString(16).padStart(2, '0')).join('')}`
}

/** A colour under a light, which is a share for each of red, green and blue. */
export const under = (colour: string, light: number[]) =>
  `#${parts(colour)
    .map((value, i) =>
      Math.min(255, Math.round(value * light[i]))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`

const short = (value: number) => Math.round(value * 10) / 10

/** A path through points. */
export const line = (points: Point[], closed = false) =>
  `M${points.map(([x, y]) => `${short(x)} ${short(y)}`).join('L')}${closed ? 'Z' : ''}`

/** A path through points without corners. */
export function curve(points: Point[]) {
  const at = (i: number) => points[Math.min(Math.max(i, 0), points.length - 1)]
  const pieces = points.slice(1).map((to, i) => {
    const before = at(i - 1)
    const from = at(i)
    const after = at(i + 2)
    const handles = [
      from[0] + (to[0] - before[0]) / 6,
      from[1] + (to[1] - before[1]) / 6,
      to[0] - (after[0] - from[0]) / 6,
      to[1] - (after[1] - from[1]) / 6,
    ]
    return `C${[...handles, ...to].map(short).join(' ')}`
  })
  return `M${points[0].map(short).join(' ')}${pieces.join('')}`
}

type Stops = [at: number, colour: string, opacity?: number][]

const stops = (list: Stops) =>
  list
    .map(
      ([at, colour, opacity = 1]) =>
        `<stop offset="${at}" stop-color="${colour}" stop-opacity="${opacity}"/>`,
    )
    .join('')

/** A gradient between two points of the picture. */
export const shade = (id: string, [x1, y1]: Point, [x2, y2]: Point, list: Stops) =>
  `<linearGradient id="${id}" gradientUnits="userSpaceOnUse" x1="${short(x1)}" y1="${short(y1)}" x2="${short(x2)}" y2="${short(y2)}">${stops(list)}</linearGradient>`

/** Light around a point of the picture. */
export const glow = (id: string, [x, y]: Point, r: number, list: Stops, flat = 1) =>
  `<radialGradient id="${id}" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="${r}" gradientTransform="translate(${x} ${y}) scale(1 ${flat})">${stops(list)}</radialGradient>`

export const blur = (id: string, size: number) =>
  `<filter id="${id}" x="-100%" y="-100%" width="300%" height="300%" color-interpolation-filters="sRGB"><feGaussianBlur stdDeviation="${size}"/></filter>`

export const minus = (a: Spot, b: Spot): Spot => [a[0] - b[0], a[1] - b[1], a[2] - b[2]]
export const dot = (a: Spot, b: Spot) => a[0] * b[0] + a[1] * b[1] + a[2] * b[2]
export const cross = (a: Spot, b: Spot): Spot => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
]
export const unit = (a: Spot): Spot => {
  const long = Math.hypot(...a)
  return [a[0] / long, a[1] / long, a[2] / long]
}

/** A camera at one place that looks at another: it gives the point of the picture and the distance. */
export function camera(options: {at: Spot; to: Spot; centre: Point; zoom: number}) {
  const {at, to, centre, zoom} = options
  const ahead = unit(minus(to, at))
  const right = unit([ahead[2], 0, -ahead[0]])
  const up = cross(ahead, right)
  const see = (spot: Spot): [...Point, number] => {
    const way = minus(spot, at)
    const far = dot(way, ahead)
    return [
      centre[0] + (zoom * dot(way, right)) / far,
      centre[1] - (zoom * dot(way, up)) / far,
      far,
    ]
  }
  return Object.assign(see, {at, flat: (spot: Spot) => see(spot).slice(0, 2) as Point})
}
export type Camera = ReturnType<typeof camera>

/** What light does with a side: where it lies, where it looks, and how much of that is towards us. */
export type Paint = (side: {middle: Spot; normal: Spot; facing: number; far: number}) => string

/** A body of flat sides, drawn from the farthest to the nearest; those that look away are left out. */
export function solid(see: Camera) {
  const sides: {far: number; svg: string}[] = []
  return {
    add(corners: Spot[], inside: Spot, paint: Paint) {
      const middle = [0, 1, 2].map(
        axis => corners.reduce((sum, corner) => sum + corner[axis], 0) / corners.length,
      ) as Spot
      let normal = unit(cross(minus(corners[1], corners[0]), minus(corners[2], corners[0])))
      if (dot(normal, minus(middle, inside)) < 0) normal = [-normal[0], -normal[1], -normal[2]]
      const facing = dot(normal, unit(minus(see.at, middle)))
      if (facing <= 0) return
      const far = see(middle)[2]
      const colour = paint({middle, normal, facing, far})
      sides.push({
        far,
        svg: `<path d="${line(corners.map(see.flat), true)}" fill="${colour}" stroke="${colour}" stroke-width=".7"/>`,
      })
    },
    svg: () =>
      sides
        .sort((a, b) => b.far - a.far)
        .map(side => side.svg)
        .join(''),
  }
}

/** A whole picture with the grain of a print over it. */
export const picture = (width: number, height: number, defs: string, body: string, grain = 0.2) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">
<defs>${defs}<filter id="grain" x="0" y="0" width="100%" height="100%" color-interpolation-filters="sRGB"><feTurbulence type="fractalNoise" baseFrequency=".8" numOctaves="2" seed="4"/><feColorMatrix values=".8 0 0 0 .1 .8 0 0 0 .1 .8 0 0 0 .1 0 0 0 0 1"/></filter></defs>
${body}
${grain ? `<rect width="${width}" height="${height}" filter="url(#grain)" opacity="${grain}" style="mix-blend-mode:soft-light"/>` : ''}
</svg>`
