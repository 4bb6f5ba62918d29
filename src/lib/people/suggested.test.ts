import {expect, test} from 'vitest'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {boostInterests, chooseSuggested, type Person} from './suggested'

test('chosen interests come first in their own order, the others stay', () => {
  const all = ['a', 'b', 'c', 'd']
  expect(all.toSorted(boostInterests(['d', 'x', 'b']))).toEqual(['d', 'b', 'a', 'c'])
  expect(all.toSorted(boostInterests())).toEqual(all)
})

test('everybody is suggested once, if the reader can read and wants to see them', () => {
  const person = (did: string, more: Partial<Person> = {}) =>
    ({did, handle: did, ...more}) as Person
  const opts = {
    userDid: 'me',
    prefs: {adultContentEnabled: false, labels: {}, labelers: [], mutedWords: [], hiddenPosts: []},
    labelDefs: {},
  } as unknown as ModerationOpts
  const lists = [
    [person('a'), person('urdu', {displayName: 'ہانیہ'})],
    [person('b'), person('a'), person('muted', {viewer: {muted: true}})],
  ]
  expect(chooseSuggested(lists, opts).map(({did}) => did)).toEqual(['a', 'b'])
  expect(chooseSuggested(lists, undefined)).toEqual([])
})
