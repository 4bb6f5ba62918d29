import {expect, test} from 'vitest'
import {placeBubble} from './place'

const room = {width: 360, height: 640, top: 30, bottom: 20}
const bubble = {width: 200, height: 50}
const at = (x: number, y: number) => ({x, y, width: 40, height: 40})

test.each([
  ['above, as wished', at(160, 300), 'top', 'top', 80],
  ['below, where there is no room above', at(160, 60), 'top', 'bottom', 80],
  ['above, where there is no room below', at(160, 570), 'bottom', 'top', 80],
  ['within the left edge', at(4, 300), 'bottom', 'bottom', 16],
  ['within the right edge', at(320, 300), 'bottom', 'bottom', 144],
] as const)('a bubble stands %s', (_, target, wish, side, left) => {
  const place = placeBubble(target, bubble, room, wish)
  expect(place).toMatchObject({side, left})
  const isClear = side === 'top' ? place.top + 50 < target.y : place.top > target.y + 40
  expect(isClear).toBe(true)
  expect(place.arrow).toBeGreaterThan(0)
  expect(place.arrow).toBeLessThan(bubble.width)
})
