// Where the line under a row of tabs stands, from the pager's position alone. All of it runs on the UI
// thread for every frame.

/** A tab as it was last laid out. */
export interface Frame {
  x: number
  width: number
}

/** The width of an underline at rest. */
export const LINE_W = 18
export const LINE_H = 2.5
const STRETCH = 13
/** Half the height of the arrowhead, and how deep it is at rest and on its way. */
export const ARROW_HALF = 2.6
const ARROW_DEPTH = 3.5
const ARROW_GROWS = 3

/** What a row of tabs looks like between two of them: the ends hold beyond the first and the last. */
export function along(values: readonly number[], at: number, indices?: readonly number[]): number {
  'worklet'
  const last = values.length - 1
  if (last <= 0) return values[0] ?? 0
  let next = 1
  while (next < last && at > (indices ? indices[next]! : next)) next++
  const from = indices ? indices[next - 1]! : next - 1
  const to = indices ? indices[next]! : next
  const share = Math.min(1, Math.max(0, (at - from) / (to - from)))
  return values[next - 1]! + share * (values[next]! - values[next - 1]!)
}

/** The centres of all tabs, or nothing while one of them is not measured. */
export function centresOf(tabs: readonly (Frame | undefined)[], count: number) {
  'worklet'
  const centres: number[] = []
  for (let index = 0; index < count; index++) {
    const tab = tabs[index]
    if (!tab || tab.width <= 0) return undefined
    centres.push(tab.x + tab.width / 2)
  }
  return count > 0 ? centres : undefined
}

/** The tabs' widths, in their order. */
export function widthsOf(tabs: readonly (Frame | undefined)[], count: number) {
  'worklet'
  return tabs.slice(0, count).map(tab => tab?.width ?? 0)
}

/** The line's width at rest: `share` of its tab, or the same under all. */
export function restOf(
  tabs: readonly (Frame | undefined)[],
  count: number,
  at: number,
  share?: number,
) {
  'worklet'
  return share ? share * along(widthsOf(tabs, count), at) : LINE_W
}

/** From the first tab's edge to the last one's. */
export function extentOf(tabs: readonly (Frame | undefined)[]): number {
  'worklet'
  let start = Number.POSITIVE_INFINITY
  let end = 0
  for (const tab of tabs) {
    if (!tab) continue
    start = Math.min(start, tab.x)
    end = Math.max(end, tab.x + tab.width)
  }
  return Math.max(0, end - start)
}

function awayFromRest(p: number): number {
  'worklet'
  return Math.min(1, 3 * Math.abs(p - Math.round(p)))
}

/**
 * The line under a row of tabs. On its way it stretches at the end that leads, `way` being the side to
 * which it moves on the screen.
 */
export function underlineAt(centre: number, p: number, way: number, rest = LINE_W) {
  'worklet'
  const width = rest + STRETCH * awayFromRest(p)
  const shift = ((width - rest) / 2) * way
  return {left: centre - width / 2 + shift, width}
}

/** The arrowhead at the leading end. It shows up to the half-way point. */
export function arrowAt(centre: number, p: number, travelDir: number, way: number, rest = LINE_W) {
  'worklet'
  const side = p - Math.round(p) > 0 ? 1 : -1
  if (travelDir === 0 || side !== travelDir) return {left: 0, depth: 0, opacity: 0}
  const k = awayFromRest(p)
  const {left, width} = underlineAt(centre, p, way, rest)
  const depth = ARROW_DEPTH + ARROW_GROWS * k
  return {left: way > 0 ? left + width : left - depth, depth, opacity: Math.min(1, 1.8 * k)}
}

/** How far the strip of scopes is scrolled, to keep the one in front centred. */
export function stripScroll(centre: number, pad: number, viewport: number, content: number) {
  'worklet'
  if (viewport <= 0) return -1
  return Math.min(Math.max(0, content - viewport), Math.max(0, pad + centre - viewport / 2))
}
