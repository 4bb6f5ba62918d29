/*
 * Pins the colour strings of a top ground: 0.8 × 0.55 gives 0.440 and 0.8 × 0.18 gives 0.144.
 */
import {expect, test} from 'vitest'
import {topGroundColors} from './tint'

test('a top ground fades from its strongest alpha to nothing', () => {
  expect(topGroundColors('0,0,0', 0.8)).toEqual([
    'rgba(0,0,0,0.8)',
    'rgba(0,0,0,0.440)',
    'rgba(0,0,0,0.144)',
    'rgba(0,0,0,0)',
  ])
})
