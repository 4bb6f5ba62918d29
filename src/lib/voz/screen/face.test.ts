/*
 * Checks where `cutName` ends a name longer than 24 letters. Letters are code points, so a die of
 * two units counts once, and a break right after the 24th letter keeps all 24.
 */
import {expect, test} from 'vitest'
import {cutName} from './face'

test.each([
  ['a name that fits exactly', 'Abdelkarim Benabdellah K', 'Abdelkarim Benabdellah K'],
  ['one letter too many, after a word', 'Abdelkarim Benabdellah K B', 'Abdelkarim Benabdellah K'],
  ['blanks around it', `  ${'m'.repeat(24)}  `, 'm'.repeat(24)],
  ['one early break', `Abdelkarim ${'m'.repeat(19)}`, 'Abdelkarim'],
  ['no break', 'm'.repeat(30), 'm'.repeat(24)],
  ['only a break in first place', `-${'m'.repeat(29)}`, `-${'m'.repeat(23)}`],
  ['pictures of two units each', '🎲'.repeat(30), '🎲'.repeat(24)],
])('a plate cuts a long name between words: %s', (_, name, cut) => {
  expect(cutName(name)).toBe(cut)
})
