/*
 * Checks the crop and the limits with one wide picture. Covering a frame of 200 takes 0.1 points a
 * pixel, so at zoom 1 it measures 400 by 200 points.
 */
import {expect, test} from 'vitest'
import {cropOf, keepCovered} from './geometry'

const picture = {width: 4000, height: 2000}
const frame = {width: 200, height: 200}

test.each([
  ['at rest, the middle', {zoom: 1, x: 0, y: 0}, [1000, 0, 2000, 2000]],
  ['moved to the right, what was on the left', {zoom: 1, x: 100, y: 0}, [0, 0, 2000, 2000]],
  ['twice as large, half of it', {zoom: 2, x: 0, y: 100}, [1500, 0, 1000, 1000]],
])('%s is cut out', (_, placing, [originX, originY, width, height]) => {
  expect(cropOf(placing, picture, frame)).toEqual({originX, originY, width, height})
})

test('no part of the frame is left empty', () => {
  // At zoom 1 only (400 - 200) / 2 = 100 points are free sideways and none upwards; at zoom 2 it
  // is 300 and 100.
  expect(keepCovered({zoom: 0.5, x: 900, y: 50}, picture, frame)).toEqual({zoom: 1, x: 100, y: 0})
  expect(keepCovered({zoom: 2, x: -900, y: 150}, picture, frame)).toEqual({
    zoom: 2,
    x: -300,
    y: 100,
  })
})
