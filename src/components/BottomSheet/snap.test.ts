import {expect, test} from 'vitest'
import {BottomSheetSnapPoint, drawnHeight, landing, type Stops} from './snap'

const list: Stops = {rest: 400, full: 700, canGrow: true, canLeave: true}
const prompt: Stops = {rest: 200, full: 700, canGrow: false, canLeave: true}
const editor: Stops = {...list, canLeave: false}
const {Hidden, Partial, Full} = BottomSheetSnapPoint

test.each([
  ['a slow drag goes to the nearer stop', 540, 0, list, Partial],
  ['a slow drag goes to the nearer stop', 560, 0, list, Full],
  ['a fling up grows it', 420, -1500, list, Full],
  ['a fling down from the top stops half way', 600, 4000, list, Partial],
  ['a fling down from rest sends it away', 390, 1500, list, Hidden],
  ['a short pull comes back', 330, 0, list, Partial],
  ['a prompt never grows', 260, -3000, prompt, Partial],
  ['a prompt can be sent away', 90, 0, prompt, Hidden],
  ['an editor stays, however hard it is pulled', 20, 4000, editor, Partial],
])('%s (%d at %d)', (_, height, speed, stops, point) => {
  expect(landing(height, speed, stops)).toBe(point)
})

test('a sheet follows the finger one to one between its stops and gives a little beyond them', () => {
  expect(drawnHeight(550, list)).toBe(550)
  expect(drawnHeight(100, list)).toBe(100)
  for (const [pulled, stops, stop] of [
    [800, list, 700],
    [300, prompt, 200],
    [300, editor, 400],
  ] as const) {
    const beyond = Math.abs(drawnHeight(pulled, stops) - stop)
    expect(beyond).toBeGreaterThan(10)
    expect(beyond).toBeLessThan(72)
  }
})
