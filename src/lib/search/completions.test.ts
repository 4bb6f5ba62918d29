/*
 * Runs completions over posts with a record text and a list of earlier terms, and compares the
 * whole list. The order therefore counts: terms come first, then lower-cased words from posts,
 * five at most.
 */
import {expect, test} from 'vitest'
import {completions} from './completions'

const posts = (...texts: unknown[]) => texts.map(text => ({record: {text}}))

test.each([
  ['pi', posts('#pizzeria, Pisa!'), ['Pizza'], ['Pizza', 'pizzeria', 'pisa']],
  ['red pi', posts('pizza'), [], ['red pizza']],
  ['Pizza ', posts(undefined, 'pizza PIZZA'), ['pizza', 'PIZZA', ' '], []],
  ['a', posts('ah'), ['ab', 'AB', 'ac', 'ad', 'ae', 'af', 'ag'], ['ab', 'ac', 'ad', 'ae', 'af']],
  ['  ', posts('pizza'), ['pizza'], []],
  ['خب', posts('خبز، خبيز؟'), [], ['خبز', 'خبيز']],
])('%j goes on', (typed, found, terms, expected) => {
  expect(completions(typed, found, terms)).toEqual(expected)
})
