import {fromStart} from '@/components/kit/along'
import {keysBetween, shiftKey} from '@/lib/days'

/** A day of the chart, without a value when nobody counted. */
export interface Day {
  date: string
  value?: number
}

const MOST_DAYS = 366

/** Every day from the first with a value to the last, in order. */
export function daysOf(counted: readonly Day[]): Day[] {
  const values = new Map<string, number>()
  for (const {date, value} of counted) {
    const day = /^\d{4}-\d{2}-\d{2}/.exec(date)?.[0]
    if (!day || Number.isNaN(Date.parse(day)) || !Number.isFinite(value)) continue
    values.set(day, value!)
  }
  const known = [...values.keys()].sort()
  const first = known[0]
  const last = known.at(-1)
  if (!first || !last) return []
  const [, start = first] = [first, shiftKey(last, 1 - MOST_DAYS)].sort()
  return keysBetween(start, last).map(date => ({date, value: values.get(date)}))
}

const ROUND = [1, 2, 5, 10]
/** As many spaces lie between the ticks at most, and at least. */
const MOST = 4
const LEAST = 2

/** The round step that is no smaller than this one. */
function roundStep(least: number): number {
  const unit = 10 ** Math.floor(Math.log10(least))
  // 0.3 / 0.1 is a little less than 3.
  return unit * ROUND.find(step => step >= (least / unit) * (1 - 1e-9))!
}

/** Three to five round numbers, evenly apart, that enclose the values. Whole values have whole ones. */
export function ticksOf(values: readonly number[]): number[] {
  const low = Math.min(...values)
  const high = Math.max(...values)
  const finest = values.every(Number.isInteger) ? 1 : 0.01
  // A level line stands in the middle of something that fits its height.
  const span = high - low || Math.abs(high) / 5
  let step = roundStep(Math.max(span / MOST, finest))
  const spaces = () => [Math.floor(low / step + 1e-9), Math.ceil(high / step - 1e-9)] as const
  while (spaces()[1] - spaces()[0] > MOST) step = roundStep(step * 1.01)
  let [from, to] = spaces()
  while (to - from < LEAST) {
    to++
    if (to - from < LEAST && (from > 0 || low < 0)) from--
  }
  return Array.from({length: to - from + 1}, (_, at) =>
    Number(((from + at) * step).toPrecision(12)),
  )
}

/** What stays free around the line, so that no mark on it is cut off. */
export const MARGIN = 6

interface Place {
  x: number
  y: number
}

export interface Plot {
  /** Of each day with a value, from where reading starts. */
  places: (Place | undefined)[]
  /** A day between two without a value. */
  dots: Place[]
  /** Paths: the ticks, the line, and what lies under it. */
  grid: string
  line: string
  area: string
}

const round = (value: number) => Math.round(value * 100) / 100

/** Where everything stands in a field so wide and high. Where nobody counted, there is a gap. */
export function plotOf(
  days: readonly Day[],
  ticks: readonly number[],
  {width, height}: {width: number; height: number},
): Plot {
  const low = ticks[0]!
  const high = ticks.at(-1)!
  const wide = width - 2 * MARGIN
  const tall = height - 2 * MARGIN
  const places = days.map(({value}, at) => {
    if (value === undefined) return undefined
    const along = days.length > 1 ? at / (days.length - 1) : 0.5
    return {
      x: round(MARGIN + along * wide),
      y: round(MARGIN + tall * (1 - (value - low) / (high - low))),
    }
  })
  const runs: Place[][] = [[]]
  for (const place of places) {
    if (place) runs.at(-1)!.push(place)
    else if (runs.at(-1)!.length) runs.push([])
  }
  const lines = runs.filter(({length}) => length > 1)
  const pathOf = (run: Place[]) => `M${run.map(({x, y}) => `${x},${y}`).join('L')}`
  const foot = height - MARGIN
  const levels = ticks.map((_, at) => round(MARGIN + (tall * at) / (ticks.length - 1)))
  return {
    places,
    dots: runs.flatMap(run => (run.length === 1 ? run : [])),
    grid: levels.map(y => `M0,${y}H${width}`).join(''),
    line: lines.map(pathOf).join(''),
    area: lines
      .map(run => `${pathOf(run)}L${run.at(-1)!.x},${foot}L${run[0]!.x},${foot}Z`)
      .join(''),
  }
}

/** For each day the nearest one with a value. */
export function nearestKnown(days: readonly Day[]): number[] {
  const known = days.flatMap(({value}, at) => (value === undefined ? [] : at))
  return days.map((_, at) =>
    known.reduce((best, one) => (Math.abs(one - at) < Math.abs(best - at) ? one : best), known[0]!),
  )
}

/** The day under a finger. Reading begins with the oldest one. */
export function dayAt(x: number, width: number, count: number, rtl: boolean): number {
  'worklet'
  const along = (fromStart(x, width, rtl) - MARGIN) / (width - 2 * MARGIN)
  return Math.min(count - 1, Math.max(0, Math.round(along * (count - 1))))
}
