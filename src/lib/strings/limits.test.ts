/*
 * Checks that either limit alone refuses a name.
 */
import {expect, test} from 'vitest'
import {isTooLong} from './limits'

// The 64 families keep to the graphemes, but have 1,600 bytes.
test.each([
  ['64 letters', 'é'.repeat(64), false],
  ['65 letters', 'a'.repeat(65), true],
  ['64 signs of several code points', '👍🏽'.repeat(64), false],
  ['64 families, which the server would refuse', '👨‍👩‍👧‍👦'.repeat(64), true],
])('a name of %s', (_, name, tooLong) => {
  expect(isTooLong(name, {graphemes: 64, bytes: 640})).toBe(tooLong)
})
