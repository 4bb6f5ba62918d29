/*
 * Pins down the drag arithmetic of the card with plain numbers and no rendering: what a lifted
 * finger asks for, where the card stands, and how long it takes to settle.
 */
import {expect, test} from 'vitest'
import {dragEnd, layCard, settleTime} from './motion'

// The limits are 60 and 700, and 59 with 699 still settles. The way up is judged first, so -61
// grows even with a fling down of 800.
test.each([
  ['far up', -61, 0, 0, 'grow'],
  ['up, then flung down', -61, 800, 0, 'grow'],
  ['almost up', -59, -699, 0, 'settle'],
  ['a fling up', -5, -701, 0, 'grow'],
  ['down on a grown card', 61, 0, 1, 'shrink'],
  ['down on a resting card', 61, 0, 0, 'leave'],
  ['a fling down on a resting card', 5, 701, 0.2, 'leave'],
  ['almost down', 59, 699, 1, 'settle'],
])('a finger lifts after %s', (_, distance, velocity, grown, end) => {
  expect(dragEnd(distance, velocity, grown)).toBe(end)
})

const room = {low: 300, high: 700, full: 700, keyboard: 0}

test('the card follows the finger: it grows upwards and sinks below its resting height', () => {
  expect(layCard(room, 0, -120)).toEqual({height: 420, shift: 0})
  expect(layCard(room, 0, 80)).toEqual({height: 300, shift: 80})
  expect(layCard(room, 1, 500)).toEqual({height: 300, shift: 100})
})

test('a pull beyond the full height gives way less and less', () => {
  // A pull of 40 moves the card about 14 points and one of 4000 about 47, short of the 48 it
  // nears.
  const {height, shift} = layCard(room, 1, -40)
  expect(height).toBe(700)
  expect(shift).toBeLessThan(-5)
  expect(shift).toBeGreaterThan(-40)
  expect(layCard(room, 1, -4000).shift).toBeGreaterThan(-50)
})

test('the keyboard pushes a card up as far as there is room', () => {
  expect(layCard({...room, keyboard: 250}, 0, 0)).toEqual({height: 550, shift: 0})
  expect(layCard({...room, keyboard: 500}, 0, 0)).toEqual({height: 700, shift: 0})
})

test('a flung card arrives sooner, but never in a flash', () => {
  expect(settleTime(400, 0)).toBe(320)
  // 3000 × 200 / 2500 = 240; at 9000 it would be 67, so the floor of 180 holds.
  expect(settleTime(200, -2500)).toBe(240)
  expect(settleTime(200, 9000)).toBe(180)
})
