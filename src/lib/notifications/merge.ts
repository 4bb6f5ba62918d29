interface Source<Row> {
  /** Newest first. */
  rows: Row[]
  hasMore: boolean
}

interface Merged<Row> {
  rows: Row[]
  /** The source that has to load before anything further can be shown. */
  behind: number | undefined
}

/**
 * Joins lists that are loaded page by page into one, newest first. It ends where a list that has a further
 * page has run out: what comes with that page may be newer than what the others still hold.
 */
export function mergeSources<Row>(
  sources: Source<Row>[],
  timeOf: (row: Row) => string | undefined,
): Merged<Row> {
  const rows: Row[] = []
  const lines = sources.map(({rows}) => datedRows(rows, timeOf))
  const next = sources.map(() => 0)
  while (true) {
    const behind = sources.findIndex(({hasMore}, i) => hasMore && next[i] === lines[i].length)
    if (behind >= 0) return {rows, behind}
    let newest = -1
    lines.forEach((line, i) => {
      const row = line[next[i]]
      if (row && (newest < 0 || row.at > lines[newest][next[newest]].at)) newest = i
    })
    if (newest < 0) return {rows, behind: undefined}
    rows.push(lines[newest][next[newest]++].row)
  }
}

/** A row whose time can't be read keeps its place among its neighbours. */
function datedRows<Row>(rows: Row[], timeOf: (row: Row) => string | undefined) {
  let last = Number.POSITIVE_INFINITY
  return rows.map(row => {
    const at = Date.parse(timeOf(row) ?? '')
    if (!Number.isNaN(at)) last = at
    return {row, at: last}
  })
}
