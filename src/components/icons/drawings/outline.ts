/*
 * Turns marks into compact SVG path data with PathKit. The loader reads the wasm once and returns
 * a function that flattens the marks, gives each its place and pen in formOf, and joins or
 * subtracts them in order. The result then goes through write, which groups the commands into
 * contours, drops specks, sets their directions and prints them. Geometry is enlarged by FINE
 * inside formOf and brought back by the scale given to write, so the two must agree.
 */
import {readFileSync} from 'node:fs'
import {createRequire} from 'node:module'
import loadPathKit, {type SkPath} from 'pathkit-wasm/bin/pathkit.js'
import {type Mark, type Marks, marksOf} from './shape'

const wasm = createRequire(__filename).resolve('pathkit-wasm/bin/pathkit.wasm')

/** Curves are worked out at this many times their size, so that none is coarse. */
const FINE = 16

/** Turns marks into the data of one filled path, whose holes are clear under either fill rule. */
export async function loadOutliner() {
  const kit = await loadPathKit({wasmBinary: readFileSync(wasm)})
  // The width grows with the path, which is enlarged before it is stroked: 1.7 becomes 27.2.
  const pen = (width: number) => ({
    width: width * FINE,
    join: kit.StrokeJoin.ROUND,
    cap: kit.StrokeCap.ROUND,
  })

  // The order is place, enlarge, stroke. A scale in a place therefore shrinks the path but leaves
  // its line weight alone.
  function formOf({d, pen: width, solid, place = []}: Mark): SkPath {
    const form = kit.FromSVGString(d)
    for (const {turn = 0, flip, scale = 1, x = 0, y = 0} of place) {
      // With y pointing down, a positive turn is clockwise: at 90 the point (12, 4) goes to (20,
      // 12).
      const angle = (turn * Math.PI) / 180
      const a = Math.cos(angle) * scale
      const b = Math.sin(angle) * scale
      // The mirror acts before the turn; alone it sends x to 24 - x.
      const side = flip ? -1 : 1
      // about the middle of the grid, then on to its place
      form.transform(
        a * side,
        -b,
        12 - 12 * (a * side - b) + x,
        b * side,
        a,
        12 - 12 * (b * side + a) + y,
        0,
        0,
        1,
      )
    }
    form.transform(FINE, 0, 0, 0, FINE, 0, 0, 0, 1)
    if (!width) return form.simplify()
    // Stroking works on a copy because a solid mark still needs the bare form for the union below.
    const edge = form.copy().stroke(pen(width)).simplify()
    return solid ? form.simplify().op(edge, kit.PathOp.UNION) : edge
  }

  return (marks: Marks, scale = 1) => {
    const drawing = kit.NewPath()
    for (const mark of marksOf(marks)) {
      // A cut meets just what is in the drawing so far, so marks after it stay whole.
      drawing.op(formOf(mark), mark.away ? kit.PathOp.DIFFERENCE : kit.PathOp.UNION)
    }
    return write(drawing.toCmds(), scale / FINE)
  }
}

type Point = [x: number, y: number]

/** One step of a contour: where it ends, and for a curve its two control points. */
interface Step {
  to: Point
  curve?: [Point, Point]
}

type Contour = {start: Point; steps: Step[]}

function write(commands: number[][], scale: number) {
  // The limit is in square units of the output, as the points are already scaled.
  const contours = contoursOf(commands, scale).filter(contour => Math.abs(areaOf(contour)) > 0.02)
  return contours
    .map(contour => {
      const around = contours.filter(other => other !== contour && holds(other, contour.start))
      // Contours at even depth get a positive area and those at odd depth a negative one. In a
      // ring the outer edge has depth 0 and the hole depth 1, so their windings cancel inside the
      // hole.
      return areaOf(contour) > 0 === (around.length % 2 === 0) ? contour : reversed(contour)
    })
    .map(textOf)
    .join('')
}

function contoursOf(commands: number[][], scale: number) {
  const contours: Contour[] = []
  let at: Point = [0, 0]
  for (const [verb, ...numbers] of commands) {
    const points: Point[] = []
    // Numbers are read in pairs, which leaves out the odd last one, the weight of a conic.
    for (let i = 0; i + 1 < numbers.length; i += 2) {
      points.push([numbers[i] * scale, numbers[i + 1] * scale])
    }
    const to = points.at(-1)
    // A close has no points and is skipped; the loop below adds the closing line where there is a
    // gap.
    if (!to) continue
    if (verb === 0) contours.push({start: to, steps: []})
    else contours.at(-1)!.steps.push({to, curve: controlsOf(verb, at, points, numbers.at(-1)!)})
    at = to
  }
  for (const {start, steps} of contours) {
    if (distance(steps.at(-1)!.to, start) > 0.005) steps.push({to: start})
  }
  return contours
}

/** Every curve as a cubic: a conic of weight w leans on its corner by 4w / 3(1 + w). */
function controlsOf(verb: number, from: Point, points: Point[], weight: number): Step['curve'] {
  if (verb === 1) return undefined
  if (verb === 4) return [points[0], points[1]]
  const [corner, to] = points
  // A quarter circle has a weight of about 0.707, which gives a lean of about 0.552; a weight of 1
  // gives 2/3, the same as a quadratic.
  const lean = verb === 2 ? 2 / 3 : (4 * weight) / (3 * (1 + weight))
  return [between(from, corner, lean), between(to, corner, lean)]
}

const between = ([ax, ay]: Point, [bx, by]: Point, share: number): Point => [
  ax + (bx - ax) * share,
  ay + (by - ay) * share,
]
const distance = ([ax, ay]: Point, [bx, by]: Point) => Math.hypot(bx - ax, by - ay)

/**
 * Control points count as corners, so area and containment are measured on a polygon near the
 * curve, not on the curve itself. The start is left out because the last step ends there.
 */
const cornersOf = ({steps}: Contour) => steps.flatMap(({to, curve = []}) => [...curve, to])

function areaOf(contour: Contour) {
  const corners = cornersOf(contour)
  return corners.reduce((sum, [x, y], i) => {
    const [toX, toY] = corners[(i + 1) % corners.length]
    return sum + (x * toY - toX * y) / 2
  }, 0)
}

/**
 * Counts the edges that a ray to the right of the point crosses; an odd count means inside.
 */
function holds(contour: Contour, [x, y]: Point) {
  const corners = cornersOf(contour)
  return corners.reduce((inside, [ax, ay], i) => {
    const [bx, by] = corners.at(i - 1)!
    const crosses = ay > y !== by > y && x < ((bx - ax) * (y - ay)) / (by - ay) + ax
    return crosses ? !inside : inside
  }, false)
}

/**
 * Steps A to B to C become C to B to A. Control points swap too, since the one nearest the old end
 * is now nearest the start.
 */
function reversed({start, steps}: Contour): Contour {
  const points = [start, ...steps.map(({to}) => to)]
  return {
    start: points.at(-1)!,
    steps: steps
      .map(({curve}, i): Step => ({to: points[i], curve: curve && [curve[1], curve[0]]}))
      .reverse(),
  }
}

/** Relative path data, to a hundredth of a unit. */
function textOf({start, steps}: Contour) {
  // Offsets are taken from the rounded position, not the exact one, so rounding errors don't add
  // up along the contour.
  let at = round(start)
  const from = (point: Point) => {
    const [x, y] = round(point)
    return `${short(x - at[0])} ${short(y - at[1])}`
  }
  const parts = steps.map(({to, curve}, i) => {
    // A straight last step is left to Z, which draws the same line.
    if (!curve && i === steps.length - 1) return ''
    const text = curve ? `c${[...curve, to].map(from).join(' ')}` : `l${from(to)}`
    at = round(to)
    return text
  })
  return `M${round(start).map(short).join(' ')}${parts.join('')}Z`.replaceAll(' -', '-')
}

const round = ([x, y]: Point): Point => [Math.round(x * 100) / 100, Math.round(y * 100) / 100]
const short = (value: number) => String(Math.round(value * 100) / 100).replace(/^(-?)0\./, '$1.')
