import {expect, test} from 'vitest'
import {pageShade, pageShift} from './slide'

test.each([
  // A page above waits off the end side; a covered one moves back by its step at most.
  [2, 1, false, 390, 0],
  [2, 1.5, false, 195, 0],
  [2, 2, false, 0, 0],
  [1, 1.5, false, -50.7, 0.05],
  [0, 2, false, -101.4, 0.1],
  [2, 1, true, -390, 0],
])('the page at %s, while %s shows', (depth, at, rtl, shift, shade) => {
  expect(pageShift(depth, at, {width: 390, rtl, backStep: 0.26})).toBeCloseTo(shift)
  expect(pageShade(depth, at, {shade: 0.1})).toBeCloseTo(shade)
})
