import {expect, test} from 'vitest'
import {MELHFA} from '@/lib/voz/look/look'
import {initialOf, skinOf} from './initial'

test.each([
  ['  @amina', 'A'],
  ['', '?'],
  [' @_- ', '?'],
  ['الحسن بن علي', 'ح'],
  ['الياس', 'ا'],
  ['الهام العلوي', 'ا'],
  ['الي', 'ا'],
  ['\u200Fـيوسف', 'ي'],
  ['𝒜lice', '𝒜'],
  ['élodie', 'É'],
])('the initial of "%s" is %s', (name, letter) => {
  expect(initialOf(name)).toBe(letter)
})

test('a name has the same cloth on every phone', () => {
  // 'ab' is 97 × 31 + 98; a long name runs over 32 bits and still gives a place in the list.
  expect(skinOf('ab')).toBe(3105 % MELHFA.length)
  const long = skinOf('Abdelkader El Moutawakkil of Chefchaouen')
  expect(Number.isInteger(long) && long >= 0 && long < MELHFA.length).toBe(true)
})
