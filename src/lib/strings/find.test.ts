/*
 * Checks that a search overlooks accents, Arabic vowel signs and variant letters.
 */
import {expect, test} from 'vitest'
import {matches} from './find'

test.each([
  ['احمد', 'أحمد'],
  ['فاطمه', 'فاطمة'],
  ['ليلي', 'ليلى'],
  ['مُحمّد', 'محمد'],
  [' helene', 'HÉLÈNE'],
])('“%s” and “%s” find each other', (one, other) => {
  // Tried both ways round, with a null among the texts.
  expect([matches(one, null, other), matches(other, one)]).toEqual([true, true])
})

// A missing text must not be read as the word "undefined".
test('a part is enough, another word is not; nothing typed finds everything', () => {
  expect([matches('fes', 'Riad de Fès'), matches('undefined', 'Fès', undefined)]).toEqual([
    true,
    false,
  ])
  expect([matches(undefined), matches('  ', 'Fès')]).toEqual([true, true])
})
