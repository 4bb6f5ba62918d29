/** Spreadsheets run what begins like this. */
const RUNS = /^[=+\-@\t\r\n]/

type Cell = string | number | undefined

const cellOf = (value: Cell, runs: RegExp) => {
  const text = String(value ?? '')
  const isRun = typeof value !== 'number' && runs.test(text)
  return `"${isRun ? "'" : ''}${text.replaceAll('"', '""')}"`
}

/** A table as spreadsheets read it, with every letter as it is written. */
export function csvOf(
  rows: readonly (readonly Cell[])[],
  {separator = ',', runs = RUNS}: {separator?: string; runs?: RegExp} = {},
) {
  const lines = rows.map(row => row.map(cell => cellOf(cell, runs)).join(separator))
  return `\uFEFF${lines.join('\r\n')}\r\n`
}
