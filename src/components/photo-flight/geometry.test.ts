import {expect, test} from 'vitest'
import {radiusBetween, rectBetween, wordsOpacity} from './geometry'

test('the ground grows from the tile to the whole screen, and the words follow it', () => {
  const face = {x: 100, y: 200, width: 64, height: 64}
  const screen = {x: 0, y: 0, width: 400, height: 800}
  expect(rectBetween(face, screen, 0.5)).toEqual({left: 50, top: 100, width: 232, height: 432})
  expect(radiusBetween({from: 32, to: 0}, 0.5)).toBe(16)
  const seen = [0.34, 0.575, 0.8, 1].map(ground => Number(wordsOpacity(ground).toFixed(3)))
  expect(seen).toEqual([0, 0.5, 1, 1])
})
