/*
 * Checks the letters that stand in for a picture, for persons, shops, authors and the register.
 */
import {expect, test} from 'vitest'
import {faceInitialOf, initialOf, initialsOf, registerInitialsOf} from './initials'

// The article is skipped in "الحسن", but "الياس" only looks as if it had one, and "الي" is too
// short.
test.each([
  ['  @amina', 'A'],
  ['\u202A@dar\u202C', 'D'],
  ['', '?'],
  [' @_- ', '?'],
  ['الحسن بن علي', 'ح'],
  ['الياس', 'ا'],
  ['الهام العلوي', 'ا'],
  ['الي', 'ا'],
  ['\u200Fـيوسف', 'ي'],
  ['𝒜lice', '𝒜'],
  ['🧵 Atelier', '🧵'],
  [' élodie', 'É'],
])('the initial of "%s" is %s', (name, letter) => {
  expect(faceInitialOf(name)).toBe(letter)
})

test('a shop has the first letter of its name, also in Arabic', () => {
  expect([initialOf('الياسمين'), initialOf(' @dar'), initialOf(undefined, 'M')]).toEqual([
    'ا',
    'D',
    'M',
  ])
})

// Three words tell the two apart: authors take the second, the register the last.
test.each([
  ['Omar Tazi', 'OT', 'OT'],
  ['  omar  tazi ', 'OT', 'OT'],
  ['Ibn al Khatib', 'IA', 'IK'],
  ['Zineb', 'Z', 'Z'],
  ['😀lea 𝒜mir', '😀𝒜', '😀𝒜'],
  ['   ', '', '؟'],
])('"%s" is %s as an author, and %s in the register', (name, author, person) => {
  expect([initialsOf(name), registerInitialsOf(name)]).toEqual([author, person])
})
