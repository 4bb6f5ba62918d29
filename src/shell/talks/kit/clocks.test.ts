import {expect, test} from 'vitest'
import {miniClock, roomClock} from './clocks'

test.each([
  [0, '0:00', '00:00'],
  [307, '5:07', '05:07'],
  [3665, '61:05', '61:05'],
])('after %i seconds the player reads %s, the room %s', (seconds, mini, room) => {
  expect([miniClock(seconds), roomClock(seconds)]).toEqual([mini, room])
})
