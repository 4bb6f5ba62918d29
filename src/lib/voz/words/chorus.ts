import type {SigState} from '../engine/types'

interface ChorusLine {
  seat: number
  text: string
}

/** Keeps a side from filling the table with one call: large sides say it once, small ones twice. */
export function thinChorus<Line extends ChorusLine>(
  lines: Line[],
  {seats}: {seats: Pick<SigState['seats'][number], 'team'>[]},
): Line[] {
  const passed = new Map<string, number>()
  return lines.filter(({seat, text}) => {
    const team = seats[seat]?.team
    if (team === undefined) return false
    const key = `${team}:${text}`
    const count = passed.get(key) ?? 0
    if (count >= (seats.filter(one => one.team === team).length > 2 ? 1 : 2)) return false
    passed.set(key, count + 1)
    return true
  })
}
