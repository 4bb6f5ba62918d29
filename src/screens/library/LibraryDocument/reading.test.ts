/*
 * Checks the logic of reading without a screen: what is reported and saved, how a depth becomes a
 * place and back, and how a list is brought to a row. The clock is faked and starts at a fixed
 * moment, so each test moves timers and Date.now by hand and no test waits for real.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {ProgressReport} from '@/lib/library/api/types'
import {createReporter} from '@/state/library/reporter'
import {fractionOf, placeAt, placeOf, type Rows} from './place'
import {createRestore} from './restore'

beforeEach(() => vi.useFakeTimers({now: 1_000_000}))
afterEach(() => vi.useRealTimers())

/**
 * Flushes go into the same array as the reports, so the tests can check that a save comes before
 * its flush.
 */
function reader() {
  const shown: number[] = []
  const saved: ProgressReport[] = []
  const reporter = createReporter({
    documentSlug: 'kiln',
    show: fraction => shown.push(fraction),
    save: report => saved.push(report),
    flush: () => saved.push('flushed' as never),
  })
  return {...reporter, shown, saved}
}

test('reports that follow each other closely are dropped, and before one reads nothing is saved', () => {
  const {reportProgress, begin, shown, saved} = reader()
  reportProgress(0.1)
  vi.advanceTimersByTime(100)
  // This comes 100 ms after the first and is dropped. The next comes 450 ms after the first and is
  // shown, since a dropped one doesn't start the pause again.
  reportProgress(0.2)
  vi.advanceTimersByTime(350)
  reportProgress(0.3)
  expect([shown, saved]).toEqual([[0.1, 0.3], []])
  begin(0.3)
  vi.advanceTimersByTime(400)
  reportProgress(1.2)
  // 1.2 is cut to 1, and the 400 ms since begin are less than a whole second.
  expect(saved).toEqual([{documentSlug: 'kiln', scrollPct: 1, timeSpentSec: 0, isCompleted: true}])
})

// Short of the end the field is undefined and not false.
test.each([
  [0.95, undefined],
  [0.96, true],
  [0.3, undefined],
])('at %f a text is finished: %s', (fraction, isCompleted) => {
  const {begin, reportProgress, saved} = reader()
  begin(0)
  reportProgress(fraction)
  expect(saved[0].isCompleted).toBe(isCompleted)
})

// One report counts 120 seconds at most, so the hour gives 120. Parts of a second are carried
// over: three pauses of 450 ms make 1350, which counts 1 and keeps 350 for the next.
test.each([
  ['a moment', [700], [0]],
  ['a page', [65_000], [65]],
  ['an hour away', [3_600_000, 700], [120, 0]],
  [
    'steady reading, of which no half second is lost',
    Array(10).fill(450),
    [0, 0, 1, 0, 1, 0, 1, 0, 1, 0],
  ],
])('the time of %s', (_, pauses: number[], seconds: number[]) => {
  const {begin, reportProgress, saved} = reader()
  begin(0)
  for (const pause of pauses) {
    vi.advanceTimersByTime(pause)
    reportProgress(0.5)
  }
  expect(saved.map(({timeSpentSec}) => timeSpentSec)).toEqual(seconds)
})

test('a clock that is set back takes no time away, and counts on from there', () => {
  const {begin, reportProgress, saved} = reader()
  begin(0)
  // The clock goes from 1,000,000 back to 500,000. The report after it counts 0 and not a negative
  // time, and the 3000 ms that follow count 3.
  vi.setSystemTime(500_000)
  reportProgress(0.5)
  vi.advanceTimersByTime(3000)
  reportProgress(0.5)
  expect(saved.map(({timeSpentSec}) => timeSpentSec)).toEqual([0, 3])
})

test('whoever leaves is saved where they are; the time away is nobody’s', () => {
  const {begin, rest, reportProgress, saved} = reader()
  begin(0.2)
  vi.advanceTimersByTime(5000)
  rest(0.25)
  vi.advanceTimersByTime(60_000)
  // Between rest and begin nothing is saved, and the 60 seconds away turn up in neither report.
  reportProgress(0.3)
  begin(0.25)
  vi.advanceTimersByTime(2000)
  rest(0.25)
  expect(saved).toEqual([
    {documentSlug: 'kiln', scrollPct: 0.25, timeSpentSec: 5},
    'flushed',
    {documentSlug: 'kiln', scrollPct: 0.25, timeSpentSec: 2},
    'flushed',
  ])
})

/** Rows of 100 and 50 points in turn. */
const rows = (first = 0): Rows => ({
  count: 10,
  first,
  // Row 0 begins at 0, row 1 at 100, row 2 at 150 and row 3 at 250.
  layoutOf: row => ({y: row * 75 + (row % 2) * 25, height: row % 2 ? 50 : 100}),
})

test('a share of a text is a row and a part of it, and the same share again', () => {
  expect(placeOf(0.42, 3000)).toEqual({row: 1260, hidden: 0})
  expect(placeOf(1, 10)).toEqual({row: 9, hidden: 1})
  for (const fraction of [0, 0.123, 0.42, 0.999]) {
    expect(fractionOf(placeOf(fraction, 2861), 2861)).toBeCloseTo(fraction, 9)
  }
})

test('the place at a depth; within a point or two one has not moved', () => {
  const start = {row: 0, hidden: 0}
  expect(placeAt(-300, rows(), start)).toEqual(start)
  // The search starts at row 1, which ends at 150. Row 2 has 25 of its 100 points above 175, hence
  // 0.25.
  expect(placeAt(175, rows(1), start)).toEqual({row: 2, hidden: 0.25})
  const place = {row: 3, hidden: 0.5}
  // The place lies at 250 + 25 = 275. At 274 the very same object comes back; 278 is 3 away, so it
  // is worked out anew: 28 / 50 = 0.56.
  expect(placeAt(274, rows(2), place)).toBe(place)
  expect(placeAt(278, rows(2), place)).toEqual({row: 3, hidden: 0.56})
})

// Twelve tries, 60 ms apart, take 720 ms, so here the count ends it and not the time.
test.each([
  ['once where the row is there', 1, () => true],
  ['again until it is', 4, (tries: number) => tries === 4],
  ['twelve times at most', 12, () => false],
])('a place is asked for %s', (_, expected, isThere) => {
  let tries = 0
  const onEnd = vi.fn()
  const scroll = () => {
    tries++
  }
  createRestore({scroll, isThere: () => isThere(tries), onEnd}).attemptRestore()
  vi.runAllTimers()
  expect([tries, onEnd.mock.calls.length]).toEqual([expected, 1])
})

test('a slow phone is not asked longer than a second and a half, a finger ends it at once', () => {
  const onEnd = vi.fn()
  // Each try costs 400 ms and then a wait of 60, so they begin at 0, 460, 920 and 1380. The fifth
  // would begin at 1840, past the 1500.
  const scroll = vi.fn(() => vi.setSystemTime(Date.now() + 400))
  createRestore({scroll, isThere: () => false, onEnd}).attemptRestore()
  vi.runAllTimers()
  expect([scroll.mock.calls.length, onEnd.mock.calls.length]).toEqual([4, 1])

  const {attemptRestore, end} = createRestore({scroll, isThere: () => false, onEnd})
  attemptRestore()
  end()
  vi.runAllTimers()
  // The mocks go on counting from above: one more try and one more end. The timer that was cleared
  // adds nothing.
  expect([scroll.mock.calls.length, onEnd.mock.calls.length]).toEqual([5, 2])
})

test('a list that can’t scroll is left where it is', () => {
  const onEnd = vi.fn()
  const scroll = () => {
    throw new Error('no such row')
  }
  // No timer has to run: the error ends it within the call.
  createRestore({scroll, isThere: () => true, onEnd}).attemptRestore()
  expect(onEnd).toHaveBeenCalledOnce()
})
