/** Where somebody reads: the first row in sight, and the share of it that has gone out of sight. */
interface Place {
  row: number
  hidden: number
}

export const START: Place = {row: 0, hidden: 0}

export const fractionOf = ({row, hidden}: Place, rows: number) => (row + hidden) / rows

/** Of a fraction that came back from a server: 0.42 of 3,000 rows is row 1,260, and not almost so. */
export function placeOf(fraction: number, rows: number): Place {
  const at = Math.round(fraction * rows * 1e6) / 1e6
  const row = Math.max(0, Math.min(Math.floor(at), rows - 1))
  return {row, hidden: Math.min(1, at - row)}
}

/** What a list knows of its rows. Those that were never drawn have a height that it guessed. */
export interface Rows {
  count: number
  layoutOf(row: number): {y: number; height: number} | undefined
  /** The first that the list has in sight, where only its own edge counts. */
  first: number
}

/** How far below the first row's beginning a place lies. */
function depthOf({row, hidden}: Place, {layoutOf}: Rows): number {
  const {y, height} = layoutOf(row) ?? {y: 0, height: 0}
  return y + hidden * height
}

/** A list rests on whole pixels: so much beside a place is still that place. */
const NEAR = 2

/** The place at a depth. Whoever has not moved is still where they were, whatever was rounded. */
export function placeAt(depth: number, rows: Rows, before: Place): Place {
  if (Math.abs(depthOf(before, rows) - depth) < NEAR) return before
  let row = Math.max(0, rows.first)
  while (row < rows.count - 1) {
    const {y, height} = rows.layoutOf(row) ?? {y: 0, height: 0}
    if (y + height > depth) break
    row++
  }
  const {y, height} = rows.layoutOf(row) ?? {y: 0, height: 0}
  return {row, hidden: height > 0 ? Math.min(1, Math.max(0, (depth - y) / height)) : 0}
}
