/*
 * Checks how a search line is split and rebuilt, and how typed text is completed from a corpus and
 * earlier searches. The results are compared whole, so order and spacing count too.
 */
import {expect, test} from 'vitest'
import {suggest} from './suggest'
import {makeSearchQuery, parseSearchQuery} from './syntax'

// A parameter taken from the middle leaves the spaces on both sides of it, hence the two in "cats
// dogs". A phrase at the very start stays in place, while later ones move behind the words.
test.each([
  ['cats dogs lang:en', 'cats dogs', {lang: 'en'}],
  ['cats from:bob dogs', 'cats  dogs', {from: 'bob'}],
  ['lang:"en"', '', {lang: 'en'}],
  ['at:12:30', '', {at: '12:30'}],
  ['From:bob from:lea', '', {From: 'bob', from: 'lea'}],
  ['from: bob', 'from: bob', {}],
  ['a "big cat" b', 'a  b "big cat"', {}],
  ['a -"big cat" b', 'a  b -"big cat"', {}],
  ['"re:zero" b', '"re:zero" b', {}],
  ['"re:zero" "x y" lang:fr', '"re:zero" "x y"', {lang: 'fr'}],
  ['قطط "بيت كبير" lang:ar', 'قطط "بيت كبير"', {lang: 'ar'}],
  ['constructor:x', '', {constructor: 'x'}],
])('%s', (line, query, params) => {
  expect(parseSearchQuery(line)).toEqual({query, params})
})

test('a line is put together again, without what is empty', () => {
  const {query, params} = parseSearchQuery('cats lang:en')
  expect(makeSearchQuery(query, {...params, from: 'lea', mentions: ''})).toBe(
    'cats lang:en from:lea',
  )
  // An empty query must not leave a space at the front.
  expect(makeSearchQuery('', {lang: 'en'})).toBe('lang:en')
})

const SALE = 'summer sale in rabat'

// Seen twice, "summer sale" scores 2 × 1.5 = 3, which a phrase needs, and so precedes "summer"
// with 2. Seen once, it has 1.5 and drops out.
test.each<[string, string, string[], string[], string[]]>([
  ['a phrase that was seen twice', 'su', [SALE, SALE], [], ['su', 'summer sale', 'summer']],
  ['a phrase that was seen once', 'su', [SALE], [], ['su', 'summer']],
  ['hashtags', '#su', ['#summer'], [], ['#su', 'summer']],
  ['only beginnings of words', 'su', ['issue, result'], [], ['su']],
  ['the shorter of two that count the same', 'su', ['summer sun'], [], ['su', 'sun', 'summer']],
  ['words with vowel marks', 'شُ', ['كأس شُكرًا'], [], ['شُ', 'شُكرًا']],
  ['names that every object has', 'cons', ['constructor'], [], ['cons', 'constructor']],
  [
    'three earlier searches at most',
    'T',
    [],
    ['t', 'Tea', 'tent', 'tin', 'toe'],
    ['T', 'Tea', 'tent', 'tin'],
  ],
  ['nothing typed', '', [SALE], ['a', 'b', 'c', 'd'], ['', 'a', 'b', 'c']],
  ['nothing too long', 'a', [`a${'b'.repeat(40)}`], [], ['a']],
])('%s', (_, typed, corpus, terms, expected) => {
  expect(suggest(typed, corpus, terms)).toEqual(expected)
})
