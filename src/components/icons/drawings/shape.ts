/**
 * The vocabulary of the drawings. A drawing is a list of marks on a 24 grid, laid over each other
 * in order: pen lines, solid forms, and either of them cut away from what lies under it. `draw.ts`
 * turns each drawing into one outline for the glyph's module.
 */

/** The weight of every line of the family, in units of the 24 grid. */
const PEN = 1.7

/** Units of the square that every drawing lies on. */
export const GRID = 24

type Point = [x: number, y: number]
/** A corner of a form, with a radius of its own where it differs from the others. */
type Corner = [x: number, y: number, radius?: number]

export type Mark = {
  d: string
  /** Width of the line round the path; 0 draws the bare form. */
  pen: number
  solid?: boolean
  away?: boolean
  /** Where the path lies before the pen goes round it, so that a turned or shrunk piece keeps its weight. */
  place?: Place[]
}

type Place = {turn?: number; flip?: boolean; scale?: number; x?: number; y?: number}

/** Marks in order, in lists as deep as their pieces. */
export type Marks = Mark | Marks[]

export const line = (d: string, pen = PEN): Mark => ({d, pen})

/** The filled form of what `line` outlines: the same size outside, nothing open inside. */
export const solid = (d: string, pen = PEN): Mark => ({d, pen, solid: true})

/** A form with exactly the given edge. */
export const flat = (d: string): Mark => ({d, pen: 0, solid: true})

export const dot = (x: number, y: number, radius = 1.1) => flat(circle(x, y, radius))

export const marksOf = (marks: Marks): Mark[] =>
  Array.isArray(marks) ? marks.flatMap(marksOf) : [marks]

/** Takes marks away from all that was drawn before them. */
export const cut = (...marks: Marks[]) => marksOf(marks).map(mark => ({...mark, away: true}))

const placed = (place: Place, marks: Marks) =>
  marksOf(marks).map(mark => ({...mark, place: [...(mark.place ?? []), place]}))

/** Turns marks clockwise about the middle of the grid. */
export const turn = (degrees: number, ...marks: Marks[]) => placed({turn: degrees}, marks)

/** Mirrors marks from left to right. */
export const flip = (...marks: Marks[]) => placed({flip: true}, marks)

export const move = (x: number, y: number, ...marks: Marks[]) => placed({x, y}, marks)

/** Shrinks marks about the middle of the grid, then moves them. */
export const small = (scale: number, x: number, y: number, ...marks: Marks[]) =>
  placed({scale, x, y}, marks)

/** A glyph that isn't one outline on the 24 grid. */
export interface Special {
  viewBox: string
  /** One entry a path, in units of the view box. */
  paths?: Marks[]
  /** A real line, drawn by the phone with this pen. */
  stroke?: string
  pen?: {strokeWidth: number; strokeLinecap: string; strokeLinejoin: string}
}

export type Drawings = Record<string, Marks[] | Special>

const n = (value: number) => String(Math.round(value * 1000) / 1000)

export const circle = (x: number, y: number, r: number) => oval(x, y, r, r)

export const oval = (x: number, y: number, rx: number, ry: number) =>
  `M${n(x - rx)} ${n(y)}a${n(rx)} ${n(ry)} 0 1 1 ${n(2 * rx)} 0a${n(rx)} ${n(ry)} 0 1 1 ${n(-2 * rx)} 0Z`

export const box = (x: number, y: number, width: number, height: number, radius = 2) =>
  form(
    [
      [x, y],
      [x + width, y],
      [x + width, y + height],
      [x, y + height],
    ],
    radius,
  )

export const polar = (x: number, y: number, radius: number, degrees: number): Point => {
  const angle = (degrees * Math.PI) / 180
  return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)]
}

/** A closed form through the corners, each rounded by an arc that touches both its sides. */
export const form = (corners: Corner[], radius: number) => `${bend(corners, radius, true)}Z`

/** An open line through the corners, rounded likewise. */
export const path = (corners: Corner[], radius: number) => bend(corners, radius, false)

function bend(corners: Corner[], radius: number, closed: boolean) {
  const parts = corners.map(([x, y, own = radius], i) => {
    const last = i === corners.length - 1
    if (!closed && (i === 0 || last)) return `${n(x)} ${n(y)}`
    const before = corners.at(i - 1) as Corner
    const after = corners[last ? 0 : i + 1]
    const [inX, inY, inLength] = towards(x, y, before)
    const [outX, outY, outLength] = towards(x, y, after)
    const half = Math.acos(Math.max(-1, Math.min(1, inX * outX + inY * outY))) / 2
    const reach = Math.min(own / Math.tan(half), inLength / 2, outLength / 2)
    if (reach < 0.01 || Math.cos(half) < 0.001) return `${n(x)} ${n(y)}`
    const r = n(reach * Math.tan(half))
    const sweep = inX * outY - inY * outX < 0 ? 1 : 0
    const startX = x + inX * reach
    const startY = y + inY * reach
    return `${n(startX)} ${n(startY)}A${r} ${r} 0 0 ${sweep} ${n(x + outX * reach)} ${n(y + outY * reach)}`
  })
  return `M${parts.join('L')}`
}

function towards(x: number, y: number, [toX, toY]: Corner) {
  const length = Math.hypot(toX - x, toY - y)
  return [(toX - x) / length, (toY - y) / length, length]
}
