/*
 * Checks that minutes are filled to two digits and run on past an hour.
 */
import {expect, test} from 'vitest'
import {roomClock} from './clocks'

test.each([
  [0, '00:00'],
  [307, '05:07'],
  [3665, '61:05'],
])('after %i seconds the room reads %s', (seconds, text) => {
  expect(roomClock(seconds)).toBe(text)
})
