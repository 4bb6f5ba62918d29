/*
 * Checks the pure sums behind the welcome at their edges, without rendering anything.
 */
import {expect, test} from 'vitest'
import {welcomeGeometry} from './geometry'
import {drawnShare, strokeAt, wordAt} from './motion'

test('a stroke is not there before its time, and grows to its whole length', () => {
  // At 2 the stroke is halfway through its time, which eases to a share of 0.75 and leaves 25 of
  // 100 hidden.
  const at = (t: number) => strokeAt(drawnShare(t, 1, 2), 100, 1)
  expect(at(0.9)).toMatchObject({strokeOpacity: 0})
  expect(at(2)).toMatchObject({strokeOpacity: 1, strokeDashoffset: 25})
  expect(at(3)).toMatchObject({strokeOpacity: 1, strokeDashoffset: 0})
})

test('the words of a line come in one after the other and leave together', () => {
  const opacity = (reveal: number, at: number, out = 0) => wordAt(reveal, at, out, 10).opacity
  // The word at 3 comes in between 1.5 and 2 on the clock.
  expect([opacity(0, 0), opacity(0.5, 0), opacity(1.5, 3), opacity(2, 3)]).toEqual([0, 1, 0, 1])
  expect(opacity(2, 3, 1)).toBe(0)
})

// A height of 80 gives a plume scale of about 0.04 and a height of 0 gives no travel, so both
// lower limits are put to the test.
test.each([
  [320, 80],
  [360, 640],
  [1200, 0],
])('the welcome fits a window of %i by %i', (width, height) => {
  const {travel, plumeScaleY} = welcomeGeometry({width, height, insetTop: 0, insetBottom: 0})
  expect(travel).toBeGreaterThanOrEqual(1)
  expect(plumeScaleY).toBeGreaterThanOrEqual(0.55)
})
