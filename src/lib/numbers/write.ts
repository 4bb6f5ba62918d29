/** Rounded to so many decimals, halves away from zero: 1.005 gives 1.01, as on paper. */
export function roundTo(value: number, decimals = 2): number {
  const unit = 10 ** decimals
  return (Math.sign(value) * Math.round(Math.abs(value) * unit * (1 + Number.EPSILON))) / unit
}

/**
 * A number as text for a field that a person goes on editing, which `readNumber` reads back: "." as
 * decimal mark, no groups, at most two decimals. Nothing gives an empty field.
 */
export function writeNumber(value: number | undefined | null): string {
  if (value === undefined || value === null || !Number.isFinite(value)) return ''
  return roundTo(value)
    .toFixed(2)
    .replace(/\.?0+$/, '')
}
