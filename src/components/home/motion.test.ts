/*
 * Checks the header's motion formulas at their resting places and between them, as plain functions
 * without any rendering.
 */
import {expect, test} from 'vitest'
import {doorInks, RULE_MEET, RULE_W, ruleFold} from './motion'

test('the doors are white over the Watch room and vanish between two rooms', () => {
  expect(doorInks(2, 2)).toEqual({themed: 0, white: 1})
  expect(doorInks(0, 2)).toEqual({themed: 1, white: 0})
  // 0.05 off a whole position is already too far: 1 - 24 * 0.05 is below 0.
  expect(doorInks(1.05, 2)).toEqual({themed: 0, white: 0})
})

test('the rules of the door fold into a chevron whose ends meet', () => {
  expect(ruleFold(0, 1)).toEqual({
    dx: 0,
    dy: expect.closeTo(0),
    degrees: expect.closeTo(0),
    scale: 1,
  })
  // Turns the offset of a rule's middle into the place of its left end; folded, that is -7.5 + 3.5
  // = -4 for both.
  const leftEnd = (side: 1 | -1) => {
    const {dx, dy, degrees, scale} = ruleFold(1, side)
    const half = (RULE_W * scale) / 2
    const angle = (degrees * Math.PI) / 180
    return [dx - half * Math.cos(angle), -side * RULE_MEET + dy - half * Math.sin(angle)]
  }
  expect(leftEnd(1)).toEqual([expect.closeTo(-4), expect.closeTo(0)])
  expect(leftEnd(-1)).toEqual([expect.closeTo(-4), expect.closeTo(0)])
})
