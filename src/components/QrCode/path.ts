import type {Matrix} from './encode'

/** The share of a code's width that its middle leaves to a mark. */
export const MARK_SHARE = 0.2

/** One path that draws the code's dark cells, a unit each, as rounded runs. Corners are drawn apart. */
export function codePath(cells: Matrix): string {
  const size = cells.length
  const middle = size / 2
  const free = (size * MARK_SHARE) / 2 + 0.5
  const inCorner = (row: number, column: number) =>
    (row < 7 && (column < 7 || column > size - 8)) || (row > size - 8 && column < 7)
  const isDark = (row: number, column: number) =>
    column < size &&
    cells[row][column] &&
    !inCorner(row, column) &&
    Math.max(Math.abs(row + 0.5 - middle), Math.abs(column + 0.5 - middle)) > free
  let path = ''
  for (let row = 0; row < size; row++)
    for (let column = 0; column < size; column++) {
      if (!isDark(row, column)) continue
      const from = column
      while (isDark(row, column + 1)) column++
      const run = column - from
      path += `M${from + 0.5} ${row + 0.06}h${run}a.44 .44 0 0 1 0 .88h${-run}a.44 .44 0 0 1 0-.88z`
    }
  return path
}
