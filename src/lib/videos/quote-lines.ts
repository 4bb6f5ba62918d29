/** A longer line is hard to take in while it is spoken. */
export const LONGEST_LINE = 60

const PAUSES = /[,;:،؛]\s+/g

/** Where a line is best cut: after a pause near its middle, else at a space there. */
function cutOf(line: string): number | undefined {
  const middle = line.length / 2
  const pauses = [...line.matchAll(PAUSES)].map(({0: {length}, index}) => index + length)
  if (pauses.length) {
    return pauses.reduce((best, at) =>
      Math.abs(at - middle) < Math.abs(best - middle) ? at : best,
    )
  }
  const before = line.lastIndexOf(' ', Math.floor(middle))
  const after = line.indexOf(' ', Math.floor(middle))
  if (before < 0 && after < 0) return
  const isAfter = after >= 0 && (before < 0 || after - middle < middle - before)
  return (isAfter ? after : before) + 1
}

/** Short lines of one long one, each cut where a speaker would breathe. */
export function splitLongLine(line: string): string[] {
  if (line.length <= LONGEST_LINE) return [line]
  const cut = cutOf(line)
  if (cut === undefined) return [line]
  const sides = [line.slice(0, cut).trim(), line.slice(cut).trim()]
  return sides.every(Boolean) ? sides.flatMap(splitLongLine) : [line]
}

interface LineWindow {
  start: number
  end: number
}

/** When each line is spoken, by its length, between the start and the end of them all. */
export function buildLineWindows(
  lines: readonly string[],
  start: number,
  end: number,
): LineWindow[] {
  const total = lines.reduce((sum, {length}) => sum + length, 0)
  let at = start
  return lines.map(({length}, index) => {
    const share = total === 0 ? 1 / lines.length : length / total
    const from = at
    at = index === lines.length - 1 ? end : from + (end - start) * share
    return {start: from, end: at}
  })
}
