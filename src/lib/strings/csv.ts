/** Spreadsheets run what begins like this. */
const RUNS = /^[=+\-@\t\r\n]/

const cellOf = (value: string | number | undefined) => {
  const text = String(value ?? '')
  const isRun = typeof value !== 'number' && RUNS.test(text)
  return `"${isRun ? "'" : ''}${text.replaceAll('"', '""')}"`
}

/** A table as spreadsheets read it, with every letter as it is written. */
export const csvOf = (rows: readonly (readonly (string | number | undefined)[])[]) =>
  `\uFEFF${rows.map(row => row.map(cellOf).join(',')).join('\r\n')}\r\n`
