import {expect, test, vi} from 'vitest'
import {cleanUpLanguage, guessLanguage} from './guess-language'
import {code3ToCode2Strict} from './helpers'
import {languageName} from './language-names'

const scores: {given?: [string, number][]} = {}
vi.mock('lande', async original => {
  const {default: score} = await original<typeof import('lande')>()
  return {default: (text: string) => scores.given ?? score(text)}
})

test.each([
  ['Good morning everybody, the boats are back.', 'en'],
  ['صباح الخير من الميناء، عادت أولى القوارب', 'ar'],
  ['Bonjour à tous, les bateaux sont rentrés et le marché est ouvert.', 'fr'],
  ['Heute Morgen war der Hafen ganz still und das Wasser wie ein Spiegel.', undefined],
])('%s', async (text, code) => {
  expect(await guessLanguage(text)).toBe(code)
})

test('only a single candidate that is certain, and has a short code, is a guess', async () => {
  const cases: [typeof scores.given, string | undefined][] = [
    [[['fra', 0.99]], 'fr'],
    [[['fra', 0.96]], undefined],
    [
      [
        ['fra', 0.99],
        ['cat', 0.0003],
      ],
      undefined,
    ],
    [
      [
        ['fra', 0.99],
        ['cat', 0.0001],
      ],
      'fr',
    ],
    [[['ckb', 1]], undefined],
    [[], undefined],
  ]
  for (const [given, code] of cases) {
    scores.given = given
    expect(await guessLanguage('')).toBe(code)
  }
})

test('a language tag is cut to its language', () => {
  expect(['pt-BR', 'ar', ''].map(cleanUpLanguage)).toEqual(['pt', 'ar', undefined])
})

test('whatever can be guessed has a name in each language of the app', async () => {
  scores.given = undefined
  const {default: score} = await import('lande')
  const codes = score('Good morning').flatMap(([code3]) => code3ToCode2Strict(code3) ?? [])
  expect(codes.length).toBeGreaterThan(40)
  const nameless = codes.filter(code => !['en', 'fr', 'ar'].every(to => languageName(code, to)))
  expect(nameless).toEqual([])
  expect(['en', 'fr', 'ar'].map(to => languageName('en', to))).toEqual([
    'English',
    'anglais',
    'الإنجليزية',
  ])
})
