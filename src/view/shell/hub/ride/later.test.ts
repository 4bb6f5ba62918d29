/*
 * Pins the last time laterTimes gives: 08:00 the same day at 01:10, the next day otherwise.
 */
import {expect, test} from 'vitest'
import {laterTimes} from './later'

test.each([
  ['2026-03-02T01:10', '2026-03-02T08:00'],
  ['2026-03-02T06:40', '2026-03-03T08:00'],
  ['2026-03-02T21:00', '2026-03-03T08:00'],
])('at %s the next morning is %s', (now, morning) => {
  expect(laterTimes(new Date(now)).at(-1)).toEqual(new Date(morning))
})
