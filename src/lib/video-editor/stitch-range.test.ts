/*
 * Drags ranges far past their limits to see where `moveRange` stops them, and checks the range
 * that `firstRange` begins with.
 */
import {expect, test} from 'vitest'
import {firstRange, moveRange, type Range, type RangePart} from './stitch-range'

const LENGTH = 60_000
// Each row moves the range from 10 to 20 s. Its end, dragged by 50 s, would reach 70 but stops at
// 40: the start plus the longest stitch of 30 s.
test.each<[RangePart, number, Range]>([
  ['start', 3000, {startMs: 13_000, endMs: 20_000}],
  ['start', 50_000, {startMs: 19_000, endMs: 20_000}],
  ['start', -50_000, {startMs: 0, endMs: 20_000}],
  ['end', 50_000, {startMs: 10_000, endMs: 40_000}],
  ['end', -50_000, {startMs: 10_000, endMs: 11_000}],
  ['whole', 90_000, {startMs: 50_000, endMs: 60_000}],
  ['whole', -90_000, {startMs: 0, endMs: 10_000}],
])('the %s of a range, moved by %i ms, stays inside', (part, by, expected) => {
  expect(moveRange({startMs: 10_000, endMs: 20_000}, part, by, LENGTH)).toEqual(expected)
})

test('a video of half a second is taken whole', () => {
  // The shortest stitch shrinks to the video's 500 ms, so the lower and upper bound meet for each
  // part and nothing can move.
  const range = firstRange(500)
  for (const part of ['start', 'end', 'whole'] as const) {
    expect(moveRange(range, part, 400, 500)).toEqual({startMs: 0, endMs: 500})
  }
  expect(firstRange(LENGTH)).toEqual({startMs: 0, endMs: 10_000})
})
