import {expect, test} from 'vitest'
import {MELHFA} from '@/lib/voz/look/look'
import {skinOf} from './skin'

test('a name has the same cloth on every phone', () => {
  // 'ab' is 97 × 31 + 98; a long name runs over 32 bits and still gives a place in the list.
  expect(skinOf('ab')).toBe(3105 % MELHFA.length)
  const long = skinOf('Abdelkader El Moutawakkil of Chefchaouen')
  expect(Number.isInteger(long) && long >= 0 && long < MELHFA.length).toBe(true)
})
