import {expect, test} from 'vitest'
import {initialOf, initialsOf, registerInitialsOf} from './initials'

test.each([
  ['  @amina', 'A'],
  ['\u202A@dar\u202C', 'D'],
  ['', '?'],
  [undefined, '?'],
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
  expect(initialOf(name)).toBe(letter)
})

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
