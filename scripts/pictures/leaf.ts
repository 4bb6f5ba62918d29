/** A playing card in space: a bent leaf of paper that takes flat drawings. */
import {blend, blur, type Camera, cross, dot, line, type Point, type Spot, times, unit} from './kit'

/** A flat drawing in the box of a card, 100 wide and 140 high. */
export interface Shape {
  path: string
  fill?: string
  stroke?: string
  width?: number
  opacity?: number
}

/** Part of a circle between two points, as SVG's A has it. */
function arc([x, y]: Point, r: number, large: number, sweep: number, [u, v]: Point): Point[] {
  const halfX = (u - x) / 2
  const halfY = (v - y) / 2
  const half = Math.hypot(halfX, halfY)
  const off = (Math.sqrt(Math.max(0, r * r - half * half)) / half) * (large === sweep ? -1 : 1)
  const cx = x + halfX - halfY * off
  const cy = y + halfY + halfX * off
  const start = Math.atan2(y - cy, x - cx)
  let turn = Math.atan2(v - cy, u - cx) - start
  if (sweep && turn < 0) turn += 2 * Math.PI
  if (!sweep && turn > 0) turn -= 2 * Math.PI
  return times(24, i => {
    const angle = start + (turn * (i + 1)) / 24
    return [cx + Math.cos(angle) * r, cy + Math.sin(angle) * r]
  })
}

/** An outline of M, L, H, C, Q, A and Z as plain points. */
export function points(path: string): Point[][] {
  const lines: Point[][] = []
  const bend = (corners: Point[], t: number): Point =>
    corners.length === 1
      ? corners[0]
      : bend(
          corners
            .slice(1)
            .map(([x, y], i) => [
              corners[i][0] + (x - corners[i][0]) * t,
              corners[i][1] + (y - corners[i][1]) * t,
            ]),
          t,
        )
  for (const [, order, rest] of path.matchAll(/([MLHCQAZ])([^MLHCQAZ]*)/g)) {
    const numbers = (rest.match(/-?[\d.]+/g) ?? []).map(Number)
    const ends = times(numbers.length / 2, i => [numbers[i * 2], numbers[i * 2 + 1]] as Point)
    const now = lines.at(-1)
    if (order === 'M') lines.push(ends)
    else if (order === 'L') now?.push(...ends)
    else if (order === 'Z') now?.push(now[0])
    else if (order === 'H') now?.push([numbers[0], now.at(-1)![1]])
    else if (order === 'A')
      for (let i = 0; i < numbers.length; i += 7) {
        const [r, , , large, sweep, x, y] = numbers.slice(i, i + 7)
        now?.push(...arc(now.at(-1)!, r, large, sweep, [x, y]))
      }
    else {
      const each = order === 'C' ? 3 : 2
      for (let i = 0; i < ends.length; i += each) {
        const corners = [now!.at(-1)!, ...ends.slice(i, i + each)]
        now!.push(...times(12, k => bend(corners, (k + 1) / 12)))
      }
    }
  }
  return lines
}

/** The same drawing elsewhere on the card: `size` of a box of 100, around a middle, turned. */
export const put = (shapes: Shape[], [x, y]: Point, size: number, turn = 0): Shape[] => {
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)].map(value => (value * size) / 100)
  const move = ([a, b]: Point): Point => [
    x + (a - 50) * cos - (b - 50) * sin,
    y + (a - 50) * sin + (b - 50) * cos,
  ]
  return shapes.map(shape => ({
    ...shape,
    width: shape.width && (shape.width * size) / 100,
    path: points(shape.path)
      .map(one => fine(one.map(move)))
      .join(''),
  }))
}

/** The lower half of a card is the upper one, turned. */
export const turned = (shapes: Shape[]): Shape[] =>
  shapes.map(shape => ({
    ...shape,
    path: points(shape.path)
      .map(one => fine(one.map(([x, y]) => [100 - x, 140 - y])))
      .join(''),
  }))

const fine = (list: Point[]) =>
  `M${list.map(([x, y]) => `${x.toFixed(2)} ${y.toFixed(2)}`).join('L')}`

/** A circle of four arcs. */
export function disc(x: number, y: number, r: number, flat = 1) {
  const k = r * 0.5523
  const f = r * flat
  const g = k * flat
  return `M${x - r} ${y}C${x - r} ${y - g} ${x - k} ${y - f} ${x} ${y - f}C${x + k} ${y - f} ${x + r} ${y - g} ${x + r} ${y}C${x + r} ${y + g} ${x + k} ${y + f} ${x} ${y + f}C${x - k} ${y + f} ${x - r} ${y + g} ${x - r} ${y}Z`
}

export const box = (x: number, y: number, w: number, h: number, r: number) =>
  `M${x + r} ${y}L${x + w - r} ${y}Q${x + w} ${y} ${x + w} ${y + r}L${x + w} ${y + h - r}Q${x + w} ${y + h} ${x + w - r} ${y + h}L${x + r} ${y + h}Q${x} ${y + h} ${x} ${y + h - r}L${x} ${y + r}Q${x} ${y} ${x + r} ${y}Z`

export interface Leaf {
  id: string
  at: Spot
  /** Where its upper edge points, and where its face looks. */
  up: Spot
  face: Spot
  wide: number
  /** How far its sides bend towards us. */
  bend?: number
  shapes: Shape[]
  paper?: string
  /** Where the light comes from, and how much is left without it. */
  light: Spot
  dark?: number
  /** Out of focus. */
  soft?: number
  shadow?: number
}

export function leaf(see: Camera, one: Leaf) {
  const {
    id,
    at,
    wide,
    bend = 0,
    shapes,
    paper = '#FBF7EF',
    light,
    dark = 0.35,
    soft = 0,
    shadow = 0.5,
  } = one
  const out = unit(one.face)
  const side = unit(cross(out, one.up))
  const up = cross(side, out)
  const place = ([u, v]: Point): Spot => {
    const a = ((u - 50) / 100) * wide
    const b = ((70 - v) / 100) * wide
    const c = bend * wide * ((u - 50) / 50) ** 2
    return at.map((value, i) => value + side[i] * a + up[i] * b + out[i] * c) as Spot
  }
  const from = see.flat(place([0, 70]))
  const to = see.flat(place([100, 70]))
  /** How long one unit of the card is in the picture. */
  const one100 = Math.hypot(to[0] - from[0], to[1] - from[1]) / 100
  const outline = points(box(0, 0, 100, 140, 7))[0]
  // Straight edges need points between, since the leaf is bent.
  const edge = outline.flatMap((to, i) => {
    const from = outline[i - 1] ?? to
    return times(
      6,
      k =>
        [
          from[0] + ((to[0] - from[0]) * (k + 1)) / 6,
          from[1] + ((to[1] - from[1]) * (k + 1)) / 6,
        ] as Point,
    )
  })
  const shape = line(
    edge.map(spot => see.flat(place(spot))),
    true,
  )
  const draw = ({path, fill = 'none', stroke, width = 1, opacity}: Shape) =>
    `<path d="${points(path)
      .map(list => line(list.map(spot => see.flat(place(spot)))))
      .join('')}" fill="${fill}"${
      stroke
        ? ` stroke="${stroke}" stroke-width="${(width * one100).toFixed(2)}" stroke-linejoin="round" stroke-linecap="round"`
        : ''
    }${opacity === undefined ? '' : ` opacity="${opacity}"`}/>`

  // Light along the bend: dark where the paper turns away, a sheen where it meets the lamp.
  const sun = unit(light)
  const stops = times(9, i => {
    const u = i / 8
    const normal = unit(out.map((v, k) => v - side[k] * bend * 4 * (u * 2 - 1)) as Spot)
    const lit = Math.max(0, dot(normal, sun))
    const shine = Math.max(0, lit - 0.94) * 2.2
    return shine > 0
      ? `<stop offset="${u}" stop-color="#FFF6DC" stop-opacity="${shine.toFixed(2)}"/>`
      : `<stop offset="${u}" stop-color="#05060F" stop-opacity="${((1 - lit) * (1 - dark)).toFixed(2)}"/>`
  })
  const defs = `<linearGradient id="${id}" gradientUnits="userSpaceOnUse" x1="${from[0]}" y1="${from[1]}" x2="${to[0]}" y2="${to[1]}">${stops.join('')}</linearGradient>${
    soft ? blur(`${id}soft`, soft) : ''
  }`
  return {
    far: see(at)[2],
    defs,
    outline: shape,
    svg: `<g${soft ? ` filter="url(#${id}soft)"` : ''}>
      ${shadow ? `<path d="${shape}" transform="translate(${6 * shadow} ${22 * shadow})" fill="#02030A" opacity="${0.7 * shadow}" filter="url(#cast)"/>` : ''}
      <path d="${shape}" fill="${blend([paper, '#5A4A3A'], 0.4)}" transform="translate(.6 2)"/>
      <path d="${shape}" fill="${paper}"/>${shapes.map(draw).join('')}
      <path d="${shape}" fill="url(#${id})"/></g>`,
  }
}
