/** The corners of a small line chart as "x,y", oldest value first. Nothing can be drawn of no values. */
export function sparkPoints({
  values,
  width,
  height,
  strokeWidth,
  cumulative,
}: {
  values: readonly number[]
  width: number
  height: number
  strokeWidth: number
  cumulative: boolean
}): string[] {
  let total = 0
  const shown = cumulative ? values.map(value => (total += value)) : [...values]
  // One value is a level line.
  if (shown.length === 1) shown.push(shown[0])
  // The line stands on zero, so that a small change looks small.
  const low = Math.min(0, ...shown)
  const range = Math.max(0, ...shown) - low || 1
  // Half the stroke lies on either side of the line.
  const inner = height - strokeWidth
  return shown.map((value, index) => {
    const x = (index / (shown.length - 1)) * width
    const y = strokeWidth / 2 + inner * (1 - (value - low) / range)
    return `${round(x)},${round(y)}`
  })
}

const round = (value: number) => Math.round(value * 100) / 100
