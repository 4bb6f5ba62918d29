import {expect, test, vi} from 'vitest'
import {cleanUpLanguage, guessLanguage} from './guess-language'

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
