/*
 * Checks the arithmetic behind the lightbox with plain numbers: the way out of the page, zoom
 * limits, finger transforms and short counts. No gesture or view is needed, as these are pure
 * functions or change an object passed in.
 */
import {expect, test} from 'vitest'
import {
  doubleTapZoom,
  formatCount,
  getExtraTranslationToStayInBounds,
  interpolateTransform,
  maxZoom,
} from './geometry'
import {createTransform, prependPan, prependPinch, prependTransform} from './transform'

/**
 * The top offset of 24 makes a forgotten inset show up in the expected y.
 */
const area = {x: 0, y: 24, width: 400, height: 800}

test('a picture grows out of its place on the page', () => {
  const thumb = {pageX: 20, pageY: 300, width: 100, height: 100}
  // The picture fits the screen at 400 by 200 and fills the thumbnail at 200 by 100, hence scale
  // 0.5; x is 20 + 50 - 200 = -130.
  expect(interpolateTransform(0, thumb, area, 2)).toEqual({
    move: {x: -130, y: -74, scale: 0.5},
    frame: {scaleX: 0.5, scaleY: 1},
    content: {scaleX: 2, scaleY: 1},
  })
  const {move, frame} = interpolateTransform(1, thumb, area, 2)
  expect([move, frame]).toEqual([
    {x: 0, y: 0, scale: 1},
    {scaleX: 1, scaleY: 1},
  ])
})

test.each([
  [3000, 2000, 3],
  [1000, 1000, 2],
  [200, 200, 2],
  [800, 100, 4],
])('a double tap on a picture of %i by %i zooms to %i', (width, height, zoom) => {
  // For 800 by 100, filling would take 16, but the pixels allow 800 / 400 * 2 = 4.
  expect(doubleTapZoom({width, height}, area)).toBe(zoom)
  expect(maxZoom(200, 400)).toBe(2)
})

test('the point under the fingers stays there, and the edges stay outside', () => {
  const pinched = createTransform()
  prependPinch(pinched, 2, {x: 50, y: 20}, {x: 0, y: 0})
  expect(pinched.scale * 50 + pinched.x).toBe(50)
  const moved = createTransform()
  prependPan(moved, {x: 300, y: 0})
  prependTransform(moved, pinched)
  // The pinch gives x = 50 - 2 * 50 = -50, and the pan adds 300.
  expect(moved).toEqual({scale: 2, x: 250, y: -20})
  expect(getExtraTranslationToStayInBounds(moved, area, 1)).toEqual({x: -50, y: 20})
})

test('counts are short', () => {
  const counts = [999, 1500, 1250, 9999, 10_000, 999_999, 1_000_000, 25_300_000]
  expect(counts.map(formatCount)).toEqual([
    '999',
    '1.5K',
    '1.3K',
    '10.0K',
    '10K',
    '999K',
    '1.0M',
    '25M',
  ])
})
