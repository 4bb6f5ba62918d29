/*
 * Checks the arithmetic of a flight at its start, on its way and at its end, with numbers that can
 * be worked out by hand.
 */
import {expect, test} from 'vitest'
import {radiusBetween, rectBetween, wordsOpacity, wordsPlace} from './geometry'

test('the ground grows from the tile to the whole screen, and the words follow it', () => {
  const face = {x: 100, y: 200, width: 64, height: 64}
  const screen = {x: 0, y: 0, width: 400, height: 800}
  // Halfway each side is the mean of both ends: left (100 + 0) / 2 = 50, width (64 + 400) / 2 =
  // 232.
  expect(rectBetween(face, screen, 0.5)).toEqual({left: 50, top: 100, width: 232, height: 432})
  expect(radiusBetween({from: 32, to: 0}, 0.5)).toBe(16)
  // 0.34 lies before the fade and is held at 0; 0.575 gives 0.225 / 0.45 = 0.5. Rounding takes
  // away the floating point remainder.
  const seen = [0.34, 0.575, 0.8, 1].map(ground => Number(wordsOpacity(ground).toFixed(3)))
  expect(seen).toEqual([0, 0.5, 1, 1])
})

test('words fly under their picture, and without one out of the row, from its own side', () => {
  const row = {x: 0, y: 300, width: 400, height: 200}
  const photo = {x: 0, y: 60, width: 400, height: 250}
  const line = {x: 0, y: 60, width: 400, height: 0}
  const [x, y, scale] = wordsPlace(row, line, 0, -1).transform
  // 54 * -1 = -54 and 300 + 30 = 330.
  expect([x, y, scale]).toEqual([{translateX: -54}, {translateY: 330}, {scale: 0.8}])
  const landed = [{translateX: 0}, {translateY: 60}, {scale: 1}]
  expect(wordsPlace(row, line, 1, -1).transform).toEqual(landed)
  // The words start at the row's lower edge, 300 + 200, and land at the picture's, 60 + 250.
  expect(wordsPlace(row, photo, 0, 1).transform[1]).toEqual({translateY: 500})
  expect(wordsPlace(row, photo, 1, 1).transform[1]).toEqual({translateY: 310})
})
