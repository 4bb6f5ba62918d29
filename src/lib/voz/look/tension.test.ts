/*
 * Checks that a match is tense only while `atyar` is exactly true and `calm` isn't set.
 */
import {expect, it} from 'vitest'
import {tenseOf} from './tension'

it.each([
  [true, undefined, true],
  [true, false, true],
  [true, true, false],
  [false, undefined, false],
  [undefined, undefined, false],
  [1, undefined, false],
])('atyar %s, calm %s: tense %s', (atyar, calm, tense) => {
  expect(tenseOf({atyar} as never, calm)).toBe(tense)
})
