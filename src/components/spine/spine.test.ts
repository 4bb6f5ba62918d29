/*
 * Checks the pure maths of the spine: the fading ramp, the tinting of colours and the start and
 * end shapes of a sheet.
 */
import {expect, test} from 'vitest'
import {groundColors, groundStops, groundTint} from './ground'
import {stripSheetShape} from './strip-sheet'

test('the ground rises without a step, either way', () => {
  const {alphas, locations} = groundStops(0.78)
  // There are 17 stops, so index 8 is the middle, where the curve gives half the maximum: 0.78 *
  // 0.25 * 2 = 0.39.
  expect([alphas[0], alphas[8], alphas[16], locations[8]]).toEqual([0, 0.39, 0.78, 0.5])
  expect(alphas).toEqual([...alphas].sort((a, b) => a - b))
  expect(groundStops(0.78, 1, 0).alphas).toEqual([...alphas].reverse())
})

test.each([
  ['#abc', 'rgba(170,187,204,0.5)'],
  ['#abcd', 'rgba(170,187,204,0.5)'],
  [' #15191eff ', 'rgba(21,25,30,0.5)'],
  ['rgb(1, 2, 3)', 'rgba(1,2,3,0.5)'],
  ['rgba(1,2,3,0.9)', 'rgba(1,2,3,0.5)'],
  ['#12', 'rgba(255,255,255,0.5)'],
  ['tomato', 'rgba(255,255,255,0.5)'],
])('%s as a ground', (color, tinted) => {
  // The colour's own alpha is dropped for the one asked for, and what can't be read turns white.
  expect(groundColors({alphas: [0.5], locations: [0]}, alpha => groundTint(color, alpha))).toEqual([
    tinted,
  ])
})

test('a sheet grows out of the strip, or out of the pill', () => {
  // With an inset of 24 the strip starts 48 + 24 = 72 high, and the pill stands 24 + 4 = 28 up.
  const place = {insets: {bottom: 24}, sheetHeight: 500}
  expect(stripSheetShape({...place, fromStrip: true})).toEqual({
    startHeight: 72,
    startBottom: 0,
    startRadius: 0,
    startSide: 0,
    islandHeight: 500,
    barBottom: 0,
    endRadius: 26,
    endSide: 0,
  })
  expect(stripSheetShape({...place, fromStrip: false})).toMatchObject({
    startHeight: 46,
    startBottom: 28,
    startRadius: 23,
    startSide: 20,
  })
})
