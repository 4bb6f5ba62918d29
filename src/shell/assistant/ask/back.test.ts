/*
 * Checks from which rectangle a clip flies back.
 */
import {expect, test} from 'vitest'
import {takeOffRect} from './back'

test('a clip flies back from its picture, or from the middle when that can’t be seen', () => {
  const screen = {width: 400, height: 800}
  // With a height of 144, a y of -143 leaves one point of the picture on the screen, and -144
  // leaves none.
  const picture = {x: 20, y: 100, width: 108, height: 144}
  // On a screen 400 wide, 0.3 × 400 = 120 and 0.4 × 400 = 160.
  const middle = {x: 120, width: 160}
  expect(takeOffRect(picture, screen)).toEqual(picture)
  expect(takeOffRect({...picture, y: -143}, screen).y).toBe(-143)
  for (const place of [null, {...picture, y: -144}, {...picture, y: 800}, {...picture, width: 0}]) {
    expect(takeOffRect(place, screen)).toMatchObject(middle)
  }
})
