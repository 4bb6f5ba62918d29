/*
 * Tests the chart's arithmetic without rendering: the choice of ticks, the filling of days, the
 * paths and the reading of a finger's place. Fixed examples pin exact results, and a loop over
 * many generated values checks the rules that ticks must keep.
 */
import {expect, test} from 'vitest'
import {dayAt, daysOf, MARGIN, nearestKnown, plotOf, ticksOf} from './line'

/**
 * The position gives the date, from 1 March on, and undefined makes a day that nobody counted.
 */
const line = (...values: (number | undefined)[]) =>
  daysOf(values.map((value, at) => ({date: `2025-03-${String(at + 1).padStart(2, '0')}`, value})))

// For the losses the span of 42 over four spaces is 10.5, rounded up to 20, which reaches from -40
// to 20. A level 1200 is widened on both sides, whereas zeros grow only upwards, so no negative
// tick appears.
test.each<[string, number[], number[]]>([
  ['many followers and a few more', [1200, 1230], [1200, 1210, 1220, 1230]],
  ['a change by one', [5, 6], [5, 6, 7]],
  ['a level line', [1200, 1200], [1100, 1200, 1300]],
  ['one of something', [1], [0, 1, 2]],
  ['nothing at all', [0, 0, 0], [0, 1, 2]],
  ['losses', [-30, -5, 12], [-40, -20, 0, 20]],
  ['cents', [0.12, 0.31], [0.1, 0.2, 0.3, 0.4]],
  ['a sum with cents', [0, 1249.5], [0, 500, 1000, 1500]],
  ['what ends on a tick', [0, 0.3], [0, 0.1, 0.2, 0.3]],
])('the axis suits %s', (_, values, ticks) => {
  expect(ticksOf(values)).toEqual(ticks)
})

test('ticks are three to five, round, evenly apart, and enclose whatever there is', () => {
  for (let seed = 1; seed < 4000; seed++) {
    // The sine gives lows of either sign and of several magnitudes, repeatable from run to run.
    // All values are whole, so the ticks must be whole too.
    const low = Math.round(Math.sin(seed) * 10 ** (seed % 7))
    const values = [low, low + (seed % 13) * 10 ** (seed % 5), low + (seed % 3)]
    const ticks = ticksOf(values)
    const step = ticks[1]! - ticks[0]!
    const about = `${values} ${ticks}`
    expect(ticks.length, about).toBeGreaterThanOrEqual(3)
    expect(ticks.length, about).toBeLessThanOrEqual(5)
    expect(ticks[0], about).toBeLessThanOrEqual(Math.min(...values))
    expect(ticks.at(-1), about).toBeGreaterThanOrEqual(Math.max(...values))
    expect(ticks.every(Number.isInteger), about).toBe(true)
    // Without its trailing zeros a step must be 1, 2 or 5.
    expect(String(step).replace(/0+$/, ''), about).toMatch(/^[125]$/)
  }
})

test('days stand in order, also those on which nobody counted', () => {
  // The unreadable date and the impossible month are dropped. The last entry has no value, so it
  // doesn't stretch the range beyond 2 March.
  const told = [
    {date: '2025-03-02T23:30:00-05:00', value: 3},
    {date: '2025-02-27', value: 1},
    {date: '2025-02-28', value: Number.NaN},
    {date: 'yesterday', value: 9},
    {date: '2025-13-40', value: 9},
    {date: '2025-03-04'},
  ]
  expect(daysOf(told)).toEqual([
    {date: '2025-02-27', value: 1},
    {date: '2025-02-28', value: undefined},
    {date: '2025-03-01', value: undefined},
    {date: '2025-03-02', value: 3},
  ])
  expect(daysOf([])).toEqual([])
  // One wrong year must not draw two thousand of them.
  expect(daysOf([{date: '0025-03-01', value: 1}, ...told])).toHaveLength(366)
})

/**
 * Leaves 100 by 100 inside the margins, so the expected places read as percentages.
 */
const field = {width: 100 + 2 * MARGIN, height: 100 + 2 * MARGIN}
const at = (x: number, y: number) => `${x + MARGIN},${y + MARGIN}`

test('a missing day is a gap, and a day between two of them a dot', () => {
  // Six days stand 20 apart. The first two form a line, and the 5 on the fourth day is a lone dot
  // at 60, half way up.
  const days = line(0, 10, undefined, 5, undefined, 10)
  const {line: path, area, dots, places} = plotOf(days, [0, 5, 10], field)
  expect(path).toBe(`M${at(0, 100)}L${at(20, 0)}`)
  expect(area).toBe(`${path}L${at(20, 100)}L${at(0, 100)}Z`)
  expect(dots.map(({x, y}) => `${x},${y}`)).toEqual([at(60, 50), at(100, 0)])
  expect(places.map(Boolean)).toEqual([true, true, false, true, false, true])
  // The third day is equally far from its neighbours, and the earlier one wins.
  expect(nearestKnown(days)).toEqual([0, 1, 1, 3, 3, 5])
})

test('one day is a dot in the middle', () => {
  // The ticks are 6, 7 and 8, which puts 7 at half the height.
  const {line: path, dots} = plotOf(line(7), ticksOf([7]), field)
  expect([path, dots]).toEqual(['', [{x: 50 + MARGIN, y: 50 + MARGIN}]])
})

test('a finger at the right edge reads the newest day, and in Arabic the oldest', () => {
  // Within the margins 300 are left for 90 days, and places beyond either end are held to the
  // first or last day.
  const reads = (x: number, rtl: boolean) => dayAt(x, 312, 90, rtl)
  expect([reads(312, false), reads(0, false), reads(400, false)]).toEqual([89, 0, 89])
  expect([reads(312, true), reads(0, true), reads(-20, true)]).toEqual([0, 89, 89])
  expect(dayAt(80, 312, 1, true)).toBe(0)
})
