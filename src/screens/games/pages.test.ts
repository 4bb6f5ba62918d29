/*
 * Pins down the rounding and edge cases of small pure functions behind the games' pages. Times are
 * passed in as plain numbers, so no clock is faked.
 */
import {expect, test} from 'vitest'
import {timeLeft} from '@/components/games/chips/useCountdown'
import {badgesOf} from '@/lib/games/badges'
import {stepState} from '@/lib/games/tonight-steps'
import {together} from '@/state/games/purse/rewards'
import {agoOf} from './player/ago'

const MINUTE = 60_000

// Rounds to the nearest unit: 89 minutes are 1.48 hours and give 1, 90 are 1.5 and give 2. A time
// in the future still gives one minute.
test.each([
  [-5, 'minute', 1],
  [0.2, 'minute', 1],
  [59.4, 'minute', 59],
  [89, 'hour', 1],
  [90, 'hour', 2],
  [23.5 * 60, 'day', 1],
  [400 * 24 * 60, 'day', 400],
])('what was played %d minutes ago', (minutes, unit, value) => {
  expect(agoOf(1e12, 1e12 + minutes * MINUTE)).toEqual({unit, value})
})

// When ready, the gift at step is next, and -1 counts as 0. Otherwise that gift is taken and the
// one after it is next.
test.each([
  [true, 2, 'taken taken next later'],
  [true, -1, 'next later later later'],
  [false, 2, 'taken taken taken next'],
  [false, 3, 'taken taken taken taken'],
])('the ladder of gifts (ready: %s, step %d)', (ready, step, states) => {
  expect([0, 1, 2, 3].map(k => stepState({ready, step}, k)).join(' ')).toBe(states)
})

// Rounds down, unlike agoOf.
test.each([
  [26 * 60 + 0.5, '1d 2h'],
  [59.99, '59m'],
  [0.5, '0m'],
  [0, undefined],
])('%d minutes that are left', (minutes, text) => {
  expect(timeLeft(minutes * MINUTE)).toBe(text)
})

test('rewards that come together are one', () => {
  const first = {chips: 50, levels: {from: 1, to: 2}, why: 'win'} as const
  const next = {chips: 10, levels: {from: 2, to: 3}, why: 'play'} as const
  expect(together(first, next)).toEqual({chips: 60, levels: {from: 1, to: 3}, why: 'play'})
  expect(together(first, {...next, levels: null}).levels).toEqual(first.levels)
})

test('badges tell what was played', () => {
  // 12 is the sum of the plays, 9 and 3; the second 3 is the days in a row.
  const badges = badgesOf({plays: {sig: 9, ronda: 3}}, 12, 3, () => '')
  expect(badges.filter(({on}) => on).map(({id}) => id)).toEqual(['first', 'regular', 'fire'])
})
