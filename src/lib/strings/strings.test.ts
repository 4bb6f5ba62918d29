import {expect, test} from 'vitest'
import {
  combinedDisplayName,
  createSanitizedDisplayName,
  nameOrHandle,
  sanitizeDisplayName,
} from './display-names'
import {createFullHandle, displayHandle, makeValidHandle, validateServiceHandle} from './handles'
import {augmentSearchQuery, countLines, enforceLen, forceLTR} from './text'

test.each<[Parameters<typeof enforceLen>, string]>([
  [['abcdefgh', 4], 'abcd'],
  [['abcdefgh', 4, true], 'abcd…'],
  [['abcdefgh', 4, true, 'middle'], 'ab…gh'],
  [['abcdefgh', 1, true, 'middle'], '…'],
  [['abcd', 4, true], 'abcd'],
  [[undefined, 4], ''],
  [['ab😀cd', 3, true], 'ab…'],
  [['ab😀cd', 4, true], 'ab😀…'],
  [['😀bcde😀', 2, true, 'middle'], '…'],
])('a text is cut between characters: %j', (args, result) => {
  expect(enforceLen(...args)).toBe(result)
})

test.each([
  ['from:me cats', 'did:x cats'],
  ['from:me from:me', 'did:x did:x'],
  ['cats “said from:me once” from:me', 'cats "said from:me once" did:x'],
  ['from:men from:me', 'from:men did:x'],
  ['afrom:me', 'afrom:me'],
])('a search for %j asks for %j', (query, asked) => {
  expect(augmentSearchQuery(query, {did: 'did:x'})).toBe(asked)
  expect(augmentSearchQuery(query, {})).toBe(query)
})

test('lines are counted by their ends', () => {
  expect([undefined, '', 'a', 'a\nb\n'].map(countLines)).toEqual([0, 0, 0, 2])
})

test('a typed name becomes the first part of a handle', () => {
  expect(makeValidHandle('--Amina_H.2!-x')).toBe('aminah2-x')
  expect(makeValidHandle('a'.repeat(30))).toHaveLength(18)
  expect(createFullHandle('amina.', '.mirvak.test')).toBe('amina.mirvak.test')
})

test.each([
  ['amina', []],
  ['', ['frontLengthNotTooShort']],
  ['ab', ['frontLengthNotTooShort']],
  ['a.mina', ['handleChars']],
  ['amina-', ['handleChars', 'hyphenStartOrEnd']],
  ['أمينة', ['handleChars']],
  ['a'.repeat(19), ['frontLengthNotTooLong']],
])('the checks of the new handle %j fail at %j', (name, failed) => {
  const {overall, ...checks} = validateServiceHandle(name, '.mirvak.test')
  const names = Object.entries(checks).flatMap(([check, passed]) => (passed ? [] : [check]))
  expect(names).toEqual(failed)
  expect(overall).toBe(!failed.length)
})

test('own people go by their bare name', () => {
  expect(displayHandle('Amina.Mirvak.test')).toBe(forceLTR('@amina'))
  expect(displayHandle('lea.example', '', false)).toBe('lea.example')
  expect(displayHandle('handle.invalid')).toBe('⚠Invalid Handle')
})

test.each([
  ['\u202EAmina ✅', 'Amina'],
  ['✔️ Amina', 'Amina'],
  ['Amina \u200B \u00A0 Haddad', 'Amina Haddad'],
  ['أمينة\u200F حداد', 'أمينة حداد'],
  [undefined, ''],
])('the name %j is shown as %j', (name, shown) => {
  expect(sanitizeDisplayName(name)).toBe(shown)
  expect(sanitizeDisplayName(name, {blur: true})).toBe('')
})

test('who has no name is called by the handle', () => {
  expect(combinedDisplayName({handle: 'lea.example', displayName: 'Léa'})).toBe(
    'Léa (@lea.example)',
  )
  expect(combinedDisplayName({handle: 'lea.example', displayName: '✓'})).toBe('@lea.example')
  expect(nameOrHandle({handle: 'lea.example', displayName: '✓'})).toBe('lea.example')
  for (const displayName of [undefined, '✅']) {
    const profile = {handle: 'lea.example', displayName}
    expect(createSanitizedDisplayName(profile)).toBe(forceLTR('@lea.example'))
  }
  expect(createSanitizedDisplayName({handle: 'lea', displayName: 'Léa'}, false, {blur: true})).toBe(
    '',
  )
})
