/*
 * Checks when people and feeds can be ticked in a starter pack, at the limit and just below it,
 * and how a name is shortened for texts.
 */
import {expect, test} from 'vitest'
import {DISCOVER_FEED_URI} from '@/atproto/built-in-feeds'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {choiceOfFeed, choiceOfProfile, getName} from './contents'

const person = (did: string) => ({did, handle: `${did}.test`}) as AnyProfileView
const feed = (uri: string) => ({uri})

test('with 149 people chosen the others wait until one is taken out', () => {
  // The owner fills the last of the 150 places, so 149 others make the pack full.
  const many = Array.from({length: 149}, (_, at) => person(`p${at}`))
  const full = {profiles: many}
  const free = {included: false, disabled: false}
  expect(choiceOfProfile(full, person('new'), 'me')).toEqual({included: false, disabled: true})
  expect(choiceOfProfile(full, person('p7'), 'me')).toEqual({included: true, disabled: false})
  // The owner is not in the list, yet shows as included and locked.
  expect(choiceOfProfile(full, person('me'), 'me')).toEqual({included: true, disabled: true})
  const one = {profiles: many.slice(1)}
  expect(choiceOfProfile(one, person('new'), 'me')).toEqual(free)
})

test('three feeds fit beside the one that is always there', () => {
  const full = {feeds: ['a', 'b', 'c'].map(feed)}
  expect(choiceOfFeed(full, feed('d'))).toEqual({included: false, disabled: true})
  expect(choiceOfFeed(full, feed('a'))).toEqual({included: true, disabled: false})
  expect(choiceOfFeed({feeds: []}, feed(DISCOVER_FEED_URI))).toEqual({
    included: true,
    disabled: true,
  })
})

test.each([
  ['Amina', 'Amina'],
  [undefined, 'amina.test'],
  ['A'.repeat(29), `${'A'.repeat(28)}…`],
])('somebody called %s is %s in texts', (displayName, name) => {
  // The ellipsis comes on top of the limit: 29 letters become 28 and the sign.
  expect(getName({displayName, handle: 'amina.test'})).toBe(name)
})
