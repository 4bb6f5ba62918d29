/*
 * Tests how people are read, listed and found: replies of the service become friends, marks made
 * on this phone are laid over that list and dropped once it agrees, typed text becomes a query and
 * a key, and pictures are filtered by their address. The small builders below make friends and
 * marks that differ only in what a test is about.
 */
import {expect, test} from 'vitest'
import {
  friendsWithMarks,
  readFriends,
  type SigFriend,
  type SigFriendMark,
  settleMarks,
} from './friends'
import {safePicture} from './picture'
import {answersTo, foundToShow, searchKey, serverQuery} from './search'

const did = (name: string) => `did:plc:${name}`
const friend = (name: string, more: Partial<SigFriend> = {}): SigFriend => ({
  did: did(name),
  name,
  handle: `${name}.test`,
  avatar: null,
  you: true,
  them: false,
  ...more,
})
/**
 * The time of 10 is what the tests of settleMarks compare their `asked` values with.
 */
const mark = (name: string, you: boolean, more: Partial<SigFriendMark> = {}): SigFriendMark => ({
  you,
  at: 10,
  person: {did: did(name), name, avatar: null},
  ...more,
})
/**
 * Keyed by did, because settleMarks and friendsWithMarks look people up by it.
 */
const marksOf = (...marks: SigFriendMark[]) => new Map(marks.map(one => [one.person.did, one]))

test('only who follows, or is followed, is listed, and each once', () => {
  // A has no real `true`, so the row is dropped. B loses a key with slashes in it and C a key
  // without a follow of the player's own. Neither has a status, as only mutual follows do. D's
  // unknown status falls back to offline, and the first row for a did wins.
  const people = [
    {did: 'did:a', name: 'A', you: 'true', them: 1},
    {did: 'did:b', name: 'B', you: true, rkey: '3k/../x', status: 'playing'},
    {did: 'did:c', name: 'C', them: true, rkey: '3kc', status: 'playing'},
    {did: 'did:d', name: 'D', you: true, them: true, rkey: '3kd', status: 'asleep'},
    {did: 'did:d', name: 'Twice', you: true},
    {name: 'Nobody', you: true},
  ]
  const common = {avatar: null, handle: ''}
  expect(readFriends({success: true, data: {people}})).toEqual([
    {...common, did: 'did:b', name: 'B', you: true, them: false},
    {...common, did: 'did:c', name: 'C', you: false, them: true},
    {...common, did: 'did:d', name: 'D', you: true, them: true, rkey: '3kd', status: 'offline'},
  ])
  // A bare array is read like a wrapped reply.
  expect(readFriends(people)).toHaveLength(3)
  expect(readFriends('no')).toEqual([])
})

test('a mark goes once a list that was asked for after it agrees', () => {
  const marks = marksOf(mark('a', true), mark('b', false), mark('c', true, {pending: true}))
  const list = (asked: number, ...people: SigFriend[]) => ({on: true, people, asked})
  const left = (...args: Parameters<typeof list>) => [...settleMarks(marks, list(...args)).keys()]
  // Asked at 10, the list is not older than the marks. It agrees with a and b, while c stays
  // because it is still pending.
  expect(left(10, friend('a'), friend('c'))).toEqual([did('c')])
  // Here the list contradicts both settled marks, so they stay.
  expect(left(10, friend('b'))).toEqual([did('a'), did('b'), did('c')])
  // The request went out before the press.
  expect(settleMarks(marks, list(9, friend('a')))).toBe(marks)
  // Without an answer the very same map comes back, however late the request.
  expect(settleMarks(marks, {on: false, people: [friend('a')], asked: 99})).toBe(marks)
})

test('the list shows what was done here, friends first', () => {
  const people = [
    friend('follower', {you: false, them: true}),
    friend('left', {rkey: 'old'}),
    friend('was', {them: true, status: 'online', rkey: 'old'}),
    friend('away', {them: true, status: 'offline'}),
    friend('plays', {them: true, status: 'playing'}),
    friend('back', {you: false, them: true}),
  ]
  const marks = marksOf(
    mark('left', false),
    mark('was', false),
    mark('back', true, {rkey: 'new'}),
    mark('old', true, {at: 1}),
    mark('new', true, {at: 2, rkey: 'n'}),
  )
  // Marks that aren't listed yet go in newest first, and the sort is stable, so `new` stays before
  // `old` and `follower` before `was`. `left` vanishes, since neither side follows any more.
  const shown = friendsWithMarks(people, marks)
  expect(shown.map(({name}) => name)).toEqual([
    'plays',
    'away',
    'back',
    'follower',
    'was',
    'new',
    'old',
  ])
  // Following back makes a friend whose status isn't known yet, so it starts as offline.
  expect(shown[2]).toMatchObject({you: true, rkey: 'new', status: 'offline'})
  // With the follow gone, its key and the status go too.
  expect(shown[4]).toEqual(friend('was', {you: false, them: true}))
})

// The last two rows cut close to the limit: no trailing space may remain, and an emoji, which
// takes two UTF-16 units, must not be split in half.
test.each([
  ['@@ ٣٤٥', '345'],
  ['@@@', ''],
  ['a', ''],
  ['  Mohamed   Lemine ', 'Mohamed Lemine'],
  [`${'x'.repeat(39)} y`, 'x'.repeat(39)],
  [`${'x'.repeat(39)}😀`, 'x'.repeat(39)],
])('%j asks the service for %j', (typed, query) => {
  expect(serverQuery(typed)).toBe(query)
})

test('a key means names, and the first part of a handle', () => {
  const person = {name: 'Fátima أحمد', handle: 'salka.mirvak.com'}
  const isMeant = (typed: string) => answersTo(person, searchKey(typed))
  // Case, accents and the hamza don't count, and an empty key means everybody.
  expect(['fatima', 'احمد', '@salka.m', 'alk', ''].filter(isMeant)).toHaveLength(5)
  expect(['mirvak', 'com', 'amina'].filter(isMeant)).toEqual([])
  const found = [
    {did: 'a', name: 'Ely', handle: '', onSig: false},
    {did: 'b', name: 'Ely', handle: ''},
    {did: 'c', name: 'Ely', handle: ''},
  ]
  const shown = (...rest: [string, Set<string>?, Set<string>?]) =>
    foundToShow(found, ...rest).map(one => one.did)
  // All three share a name, so only the flag and the sets tell them apart: being in the first set
  // alone isn't enough for b.
  expect(shown('ely', new Set(['b', 'c']), new Set(['c']))).toEqual(['c'])
  // Nothing typed shows nobody, although an empty key answers to everybody.
  expect(shown('')).toEqual([])
})

test('faces come over a safe line', () => {
  const all = ['https://a.test/b', 'http://a.test/b', 'javascript:alert(1)', 'no', '', null]
  expect(all.map(safePicture).filter(Boolean)).toEqual(['https://a.test/b'])
})
