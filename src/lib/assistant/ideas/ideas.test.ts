/*
 * Checks the suggestions from the bottom up: first the parts of the day and the list helpers, then
 * the searches and ideas built from them. Date and turn are passed in, so those results do not
 * depend on when the tests run; only `askPrompts` reads the clock itself.
 */
import {setupI18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {vornIdeas} from './ideas'
import {dedupe, strongWords, turned} from './lists'
import {isWeekend, momentOf} from './moment'
import {askPrompts, searchIdeas} from './search-ideas'

/**
 * The catalogue is empty, so each message falls back to its English source text, which the
 * expectations compare with.
 */
const i18n = setupI18n({locale: 'en', messages: {en: {}}})
// March 2026: the 4th is a Wednesday, the 6th a Friday, the 7th a Saturday.
const at = (day: number, hours: number, minutes = 0) => new Date(2026, 2, day, hours, minutes)

test.each([
  [4, 59, 'night'],
  [5, 0, 'morning'],
  [10, 59, 'morning'],
  [11, 0, 'midday'],
  [16, 0, 'evening'],
  [22, 0, 'night'],
])('%i:%i is %s', (hours, minutes, moment) => {
  expect(momentOf(at(4, hours, minutes))).toBe(moment)
})

test('the weekend begins on Friday afternoon', () => {
  expect([at(6, 15, 59), at(6, 16), at(8, 23), at(9, 0)].map(isWeekend)).toEqual([
    false,
    true,
    true,
    false,
  ])
})

test('lists turn, and say nothing twice', () => {
  // Turn 4 of three items starts at 4 % 3 = 1, which is "b".
  expect(turned(['a', 'b', 'c'], 4)).toEqual(['b', 'c', 'a'])
  expect(turned([], 4)).toEqual([])
  // "tea bowls" begins with "tea" and is dropped; "Oil" is never reached, as three are already
  // kept.
  expect(dedupe(['Tea', 'tea bowls', 'Bread', 'Salt', 'Oil'], 3)).toEqual(['Tea', 'Bread', 'Salt'])
  expect(strongWords('The lanterns of Fès, lanterns for your garden', 2)).toEqual([
    'lanterns',
    'garden',
  ])
})

test('searches begin with what is in view, whatever the turn', () => {
  const clip = {text: 'Glazing with Amina', author: ' Léa '}
  const ask = {i18n, mode: 'search', now: at(4, 12), clip, taste: ['surf', 'ceramics']}
  for (const turn of [0, 3]) {
    // "with" is a stop word, and the author is trimmed but kept whole, though "Léa" is too short
    // for a strong word. "ceramics" comes before "surf" because longer words go first.
    expect(searchIdeas({...ask, turn}).slice(0, 4)).toEqual(['Glazing', 'Amina', 'Léa', 'ceramics'])
  }
  expect(searchIdeas({i18n, now: at(4, 12), turn: 1, hasShop: true})).toHaveLength(3)
  const all = askPrompts(i18n)
  expect(new Set(all).size).toBe(all.length)
})

test('two ideas fit the moment, and no idea comes twice', () => {
  const kinds = (day: number, hours: number, hasShop = false) =>
    vornIdeas({i18n, now: at(day, hours), turn: 0, hasShop})
      .filter(({smart}) => smart)
      .map(({act}) => act.kind)
  expect(kinds(4, 12)).toEqual(['eat', 'stay'])
  expect(kinds(7, 9)).toEqual(['eat', 'ride'])
  // With a shop, the listing idea takes the second place even at the weekend.
  expect(kinds(7, 9, true)).toEqual(['eat', 'list'])
  const [, late] = vornIdeas({i18n, now: at(4, 23), turn: 0})
  expect(late).toMatchObject({text: 'A ride home', act: {kind: 'ride', to: 'home'}})
  for (const hasShop of [true, false]) {
    for (const turn of [0, 1, 5]) {
      const texts = vornIdeas({i18n, now: at(7, 19), turn, hasShop}).map(({text}) => text)
      expect(new Set(texts).size).toBe(6)
    }
  }
})
