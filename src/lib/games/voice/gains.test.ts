/*
 * Pins how loud a voice is played: the falloff over distance, its fallbacks, and the product with
 * volume.
 */
import {expect, test} from 'vitest'
import {peerGain, proximityGain, ROLLOFF} from './gains'

const here = {x: 0, y: 0}

// 0.525 lies halfway between 0.15 and 0.9, so half of the 0.8 drop applies: 1 - 0.4 = 0.6.
test.each([
  [0.1, 1],
  [0.525, 0.6],
  [0.9, 0.2],
  [1.2, 0.2],
  [Number.NaN, 1],
])('from %d away %d of a voice arrives', (x, gain) => {
  expect(proximityGain(here, {x, y: 0})).toBeCloseTo(gain)
  expect(proximityGain({x: 3, y: x}, {x: 3, y: 0})).toBeCloseTo(gain)
})

test('without one of the places, and with a table that has no way between near and far', () => {
  // With far equal to near, 0.16 is already past both and gets the floor, where NaN reads as 0.
  const sharp = {...ROLLOFF, far: ROLLOFF.near, floor: Number.NaN}
  expect([proximityGain(undefined, here), proximityGain(here, {x: 0.16, y: 0}, sharp)]).toEqual([
    1, 0,
  ])
})

test('whoever is muted, or a table whose sound is off, is not heard at any volume', () => {
  const one = {volume: 0.5, muted: false, deafened: false}
  expect(peerGain({...one, proximity: 0.5})).toBe(0.25)
  expect(peerGain({...one, volume: Number.NaN})).toBe(0)
  expect([peerGain({...one, muted: true}), peerGain({...one, deafened: true})]).toEqual([0, 0])
})
