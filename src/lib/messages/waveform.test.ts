/*
 * Checks that levels of any number become the wanted number of bars, and that decibels become
 * levels from 0 to 1.
 */
import {expect, test} from 'vitest'
import {condenseLevels, generateDefaultWaveform, levelOf, normalizeWaveform} from './waveform'

const rounded = (levels: number[]) => levels.map(level => Math.round(level * 10000) / 10000)

// Two samples in four bars are read at 0, 0.5, 1 and 1.5: silence is raised to 0.08, and past the
// end the last sample holds.
test.each([
  [[0, 1], 4, [0.08, 0.5, 1, 1]],
  [[0, 0.5, 2], 3, [0.08, 0.5, 1]],
  [[0.2, 0.4, 0.6, 0.8], 2, [0.2, 0.6]],
  [[], 4, [0.5662, 0.5012, 0.1345, 0.4406]],
])('%j fills %i bars', (samples, count, bars) => {
  expect(rounded(normalizeWaveform(samples, count))).toEqual(bars)
})

test('the usual shape has no empty bar', () => {
  expect(Math.min(...generateDefaultWaveform(100))).toBeGreaterThanOrEqual(0.1)
})

test('five minutes of levels become a few, and a short note keeps its own', () => {
  const long = condenseLevels(
    Array.from({length: 3000}, (_, at) => (at < 1500 ? 0.2 : 0.8)),
    72,
  )
  expect([long.length, long[0], long[71]]).toEqual([72, 0.2, 0.8])
  expect(condenseLevels([0.123, 1], 72)).toEqual([0.12, 1])
  expect([-160, -60, -30, 0, 6, Number.NaN].map(levelOf)).toEqual([0, 0, 0.5, 1, 1, 0])
})
