import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import {type ActionSlots, townPlace, WORLD} from '@/lib/actions/action'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'
import {weaveLocal, weaveOn} from './for-you'
import {followsPosted} from './posted'
import {scopeOf, sinceOf, topicQuery, topicWord} from './scope'
import {doQuery} from './topic'

const NOW = Date.parse('2024-05-10T14:37:12Z')
beforeEach(() => void vi.useFakeTimers({now: NOW}))
afterEach(() => vi.useRealTimers())

test.each([
  ['today', '2024-05-09T14:00:00.000Z'],
  ['week', '2024-05-03T14:00:00.000Z'],
  ['month', '2024-04-10T14:00:00.000Z'],
  ['tonight', undefined],
  [undefined, undefined],
])('posts of %s are those since %s', (span, since) => expect(sinceOf(span)).toBe(since))

test.each([
  ['art', 'en', 'art'],
  ['art', 'ar-MA', 'فن'],
  ['art', 'fr', 'art'],
  ['chess', 'ar', 'chess'],
])('%s in %s is looked for as %s', (interest, lang, word) =>
  expect(topicWord(interest, lang)).toBe(word),
)

test('a topic’s search follows its sentence, until somebody types', () => {
  const slots: ActionSlots = {
    where: {value: townPlace('Fès'), weak: false},
    span: {value: 'week', weak: true},
  }
  const action = {key: 'topic', slots, editing: null, inTab: true} as const
  const queryFor = (typed: string, more: ActionSlots = {}) =>
    topicQuery('art', 'en', scopeOf({...action, slots: {...slots, ...more}}, typed)!)
  expect(queryFor('')).toEqual({query: 'art Fès', since: '2024-05-03T14:00:00.000Z'})
  expect(queryFor(' cat ')).toEqual({query: 'cat', since: undefined})
  expect(queryFor('', {where: {value: WORLD, weak: false}}).query).toBe('art')
  expect(scopeOf(undefined, 'cat')).toBeUndefined()
})

test.each([
  [{town: '', what: 'surf', typed: 'sea'}, ''],
  [{town: 'Rabat', what: 'do:music', typed: ''}, 'Rabat'],
  [{town: 'Rabat', what: 'surf', typed: ''}, 'surf Rabat'],
  [{town: 'Rabat', what: 'surf', typed: ' sea '}, 'sea Rabat'],
])('the wish %o is looked for as "%s"', (wish, query) => expect(doQuery(wish)).toBe(query))

const items = (uris: string) => [...uris].map(uri => ({uri}) as FeedDisplayItem)
const urisOf = (list: {uri: string}[]) => list.map(({uri}) => uri).join('')

test('posts from nearby stand at their places, and none stands twice', () => {
  const list = items('abcdefghijklmnopqrstuvwxyz')
  expect(weaveLocal(list, [])).toBe(list)
  expect(urisOf(weaveLocal(list, items('1a23456')))).toBe('ab1cdefg2hijklmno3pqrstuvw4xyz')
})

test('what was shown keeps its place when more comes, early or late', () => {
  const shown = weaveOn([], items('abcd'), items('12'))
  expect(urisOf(shown)).toBe('ab1cd')
  const uris = shown.map(({uri}) => uri)
  expect(urisOf(weaveOn(uris, items('abcdefgh1'), items('12')))).toBe('ab1cdefg2h')
  expect(urisOf(weaveOn(uris, items('bcd'), items('12')))).toBe('b1cd')
  expect(urisOf(weaveOn([...'abcd'], items('abcd'), items('12')))).toBe('abcd')
})

test('who posted: people whom the reader follows, each once, within a day', () => {
  const post = (
    did: string,
    hours: number,
    displayName = '',
    following: string | null = 'at://x',
  ) => {
    const author = {did, handle: `${did}.test`, displayName, viewer: {following}}
    return {post: {author, indexedAt: new Date(NOW - hours * 3600_000).toISOString()} as PostView}
  }
  const posts = [post('a', 1, 'Omar', null), post('b', 24, 'Lea'), post('c', 2, ' '), post('c', 3)]
  expect(followsPosted(posts)).toEqual({who: 'c.test', count: 1})
  expect(followsPosted([post('d', 1, ' Salma '), ...posts])).toEqual({who: 'Salma', count: 2})
  expect(followsPosted([])).toEqual({who: '', count: 0})
})
