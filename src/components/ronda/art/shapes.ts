/** The records that Ronda's cards are drawn of, from the bottom to the top, and what turns and moves them. */

export interface Paint {
  /** A colour, "none", or a gradient: "url(#paper)". */
  fill?: string
  stroke?: string
  /** The stroke's width. */
  sw?: number
  op?: number
  /** Round ends and corners of the stroke. */
  round?: boolean
}

interface Rect extends Paint {
  k: 'rect'
  x: number
  y: number
  w: number
  h: number
  rx?: number
}
export interface Circle extends Paint {
  k: 'circle'
  cx: number
  cy: number
  r: number
}
interface Ellipse extends Paint {
  k: 'ellipse'
  cx: number
  cy: number
  rx: number
  ry: number
}
interface Path extends Paint {
  k: 'path'
  d: string
}
export interface Text extends Paint {
  k: 'text'
  x: number
  y: number
  s: string
  size: number
  weight?: string
  anchor?: 'start' | 'middle' | 'end'
  /** Letter spacing. */
  ls?: number
}
export interface Group {
  k: 'g'
  t: string
  c: readonly Shape[]
}
export type Shape = Rect | Circle | Ellipse | Path | Text | Group

export const r2 = (value: number) => Math.round(value * 100) / 100

/** Puts a drawing at a point, by the spot of it that shall lie there: the middle of a suit's sign by default. */
export const place = (
  shapes: readonly Shape[],
  x: number,
  y: number,
  s: number,
  r = 0,
  px = 50,
  py = 50,
): Group => ({
  k: 'g',
  t: `translate(${r2(x)} ${r2(y)}) rotate(${r2(r)}) scale(${r2(s)}) translate(${-px} ${-py})`,
  c: shapes,
})

/** Puts a drawing that was made about the origin at a point. */
export const put = (shapes: readonly Shape[], x: number, y: number, s = 1) =>
  place(shapes, x, y, s, 0, 0, 0)

/** Turns a drawing upside down about a point. */
export const flip = (shapes: readonly Shape[], cx: number, cy: number): Group => ({
  k: 'g',
  t: `rotate(180 ${cx} ${cy})`,
  c: shapes,
})

/** A star of eight points, as on the tiles of the old towns; one of them points straight up. */
export function khatamPath(cx: number, cy: number, r: number, inner = 0.72) {
  const corners = Array.from({length: 16}, (_, i) => {
    const angle = (i * Math.PI) / 8 - Math.PI / 2
    const reach = i % 2 ? r * inner : r
    return `${r2(cx + reach * Math.cos(angle))} ${r2(cy + reach * Math.sin(angle))}`
  })
  return `M${corners.join(' L')} Z`
}

/** The gradients that a drawing needs. */
export function gradientsIn(shapes: readonly Shape[], found = new Set<string>()) {
  for (const shape of shapes) {
    if (shape.k === 'g') gradientsIn(shape.c, found)
    else
      for (const ink of [shape.fill, shape.stroke]) {
        const id = ink?.match(/^url\(#(\w+)\)$/)?.[1]
        if (id) found.add(id)
      }
  }
  return found
}

/** Short forms, for the drawings. */
export const path = (d: string, paint: Paint): Path => ({k: 'path', d, ...paint})
export const line = (d: string, stroke: string, sw: number, op?: number): Path => ({
  k: 'path',
  d,
  fill: 'none',
  stroke,
  sw,
  round: true,
  ...(op !== undefined && {op}),
})
export const disc = (cx: number, cy: number, r: number, paint: Paint): Circle => ({
  k: 'circle',
  cx,
  cy,
  r,
  ...paint,
})

/** So many dots in one outline. */
export const dots = (at: readonly (readonly [x: number, y: number])[], r: number) =>
  at
    .map(
      ([x, y]) => `M${r2(x - r)} ${r2(y)}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0Z`,
    )
    .join('')
