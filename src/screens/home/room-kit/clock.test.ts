/*
 * Pins down how both clock helpers round, and what they make of missing lengths.
 */
import {expect, test} from 'vitest'
import {clockOf, minutesOf} from './clock'

test('lengths are rounded before they are cut into minutes', () => {
  expect([59.6, -5, undefined, 3725].map(clockOf)).toEqual(['1:00', '0:00', '0:00', '62:05'])
  expect([20, 0, undefined, 150].map(minutesOf)).toEqual([1, 1, 1, 3])
})
