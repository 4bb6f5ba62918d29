import {act, waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, IS_DEV: false}

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {account} = await import('@/storage')
const {feedReader} = await import('@/lib/feeds/api/reader')
const {getSharedPublicAgent} = await import('@/state/session/agent/agent')
const {useCommunityGridPosts} = await import('./community')
const {useFollowingGridPosts} = await import('./following')
const {useForYouGridPosts} = await import('./for-you')
const {useLiveEvents} = await import('./live-events')
const {useDoGridPosts, useInterestGridPosts} = await import('./topic')
const {useGetTrendsQuery} = await import('./trends')

const {amina} = sandbox.accounts
const SEARCH = 'app.zudi.feed.searchPosts'

feedReader.fill(() => ({
  contentLanguages: () => ['en'],
  appLanguage: () => 'en',
  tasteTexts: () => [],
  publicAgent: getSharedPublicAgent,
}))

const open = <T,>(use: () => T) =>
  openApp(amina, () => {
    useBackend()
    return use()
  })
const live = (town: string) => account.set([amina.did, 'placeCity'], town)
const asked = (method: string) => sandbox.requests.filter(({path}) => path.endsWith(method))

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  sandbox.requests.length = 0
  account.removeAll()
})
afterAll(() => sandbox.close())

test('a topic shows its posts with pictures, newest first, page by page, each once', async () => {
  const app = await open(() => useInterestGridPosts('food', true))
  const first = await app.find(({items, isLoading}) => !isLoading && items)
  const times = first.map(({post}) => post.indexedAt)
  expect(times).toEqual(times.toSorted().reverse())
  act(() => app.now.fetchNextPage())
  const both = await app.find(({pageCount, items}) => pageCount === 2 && items)
  expect(both.length).toBeGreaterThan(first.length)
  expect(new Set(both.map(({uri}) => uri)).size).toBe(both.length)
})

test('“today” moves on with the clock, in the same grid', async () => {
  const app = await open(() => useInterestGridPosts('art', true, {span: 'today'}))
  await app.find(({isLoading}) => !isLoading)
  const sinceOf = () => asked(SEARCH).at(-1)?.query.since
  const first = Date.parse(sinceOf()!)
  const later = Date.now() + 3600_000
  const now = vi.spyOn(Date, 'now').mockImplementation(() => later)
  await act(() => app.now.refetch())
  now.mockRestore()
  expect(Date.parse(sinceOf()!) - first).toBe(3600_000)
})

test('one search that fails leaves the other’s posts; when both do, that is a failure', async () => {
  sandbox.faults.next(SEARCH, {status: 500, times: 9})
  const app = await open(() => useInterestGridPosts('art', true))
  await app.find(({items, isError}) => items.length > 2 && !isError)
  closeApp()
  sandbox.faults.next('/api/v1/feed/search', {status: 500, times: 9})
  const other = await open(() => useInterestGridPosts('music', true))
  await other.find(({isError, isLoading}) => isError && !isLoading)
})

test.each([
  ['Rabat', 17, true],
  ['Essaouira', 20, false],
  [undefined, 0, true],
])('%s has %i posts of its own; others follow: %s', async (town, count, hasMore) => {
  if (town) live(town)
  const app = await open(() => useCommunityGridPosts(true))
  const items = await app.find(({items, isLoading}) => !isLoading && items.length > 0 && items)
  const own = items.filter(({record}) => town && record.text.includes(town))
  expect(own).toEqual(items.slice(0, own.length))
  expect(own).toHaveLength(count)
  expect(items.length > count).toBe(hasMore)
})

test('what was added to a town’s few posts stays where it is when the town has more', async () => {
  live('Essaouira')
  // The one search that knows it answers with the second page only.
  sandbox.faults.next('/api/v1/feed/search', {status: 500, times: 1})
  sandbox.faults.next(SEARCH, {status: 200, body: {posts: []}, times: 1})
  const app = await open(() => useCommunityGridPosts(true))
  const isTown = ({record}: (typeof app.now.items)[number]) => record.text.includes('Essaouira')
  const few = await app.find(({items, isLoading}) => !isLoading && items.length > 0 && items)
  expect(few.filter(isTown).length).toBeLessThan(18)
  act(() => app.now.fetchNextPage())
  const more = await app.find(({items}) => items.filter(isTown).length >= 18 && items)
  expect(more.slice(0, few.length).map(({uri}) => uri)).toEqual(few.map(({uri}) => uri))
})

test('a second page that fails is told, and can be asked for again', async () => {
  sandbox.faults.next(SEARCH, {status: 500, query: {cursor: ''}, times: 1})
  sandbox.faults.next('/api/v1/feed/search', {status: 500, query: {cursor: ''}, times: 1})
  const app = await open(() => useInterestGridPosts('food', true))
  const {items} = await app.find(feed => feed.items.length > 0 && feed)
  act(() => app.now.fetchNextPage())
  await app.find(feed => feed.isFetchNextPageError && feed.items.length === items.length)
  act(() => app.now.fetchNextPage())
  await app.find(feed => !feed.isFetchNextPageError && feed.items.length > items.length)
})

test('what to do is looked for in a town alone, and loads until its sentence is there', async () => {
  let town = ''
  const app = await open(() => useDoGridPosts(true, {town, what: 'do:music', typed: ''}, !!town))
  expect(app.now.isLoading).toBe(true)
  expect(asked(SEARCH)).toEqual([])
  closeApp()
  town = 'Essaouira'
  const other = await open(() => useDoGridPosts(true, {town, what: 'do:music', typed: ''}, !!town))
  await other.find(({items, isLoading}) => !isLoading && items.length > 9)
})

test('an empty timeline gives way to the latest of each followed account', async () => {
  const empty = {status: 200, body: {feed: []}, times: 99}
  sandbox.faults.next('app.zudi.feed.getTimeline', empty)
  const app = await open(() => useFollowingGridPosts(true))
  const {items} = await app.find(feed => !feed.isLoading && feed.items.length > 0 && feed)
  expect(items.every(({post}) => post.author.viewer?.following)).toBe(true)
  expect(items.some(({post}) => !post.embed)).toBe(true)
})

test('for the reader: the town is woven in, and one that answers late moves nothing', async () => {
  live('Essaouira')
  const app = await open(() => useForYouGridPosts(true))
  const {items} = await app.find(feed => feed.items.length > 3 && feed)
  expect(items[2].record.text).toContain('Essaouira')
  closeApp()

  const held = sandbox.faults.hold(SEARCH)
  live('Rabat')
  const late = await open(() => useForYouGridPosts(true))
  const before = await late.find(feed => feed.items.length > 3 && feed.items.map(({uri}) => uri))
  act(held.letGo)
  act(() => late.now.fetchNextPage())
  const after = await late.find(({items}) => items.length > before.length && items)
  expect(after.slice(0, before.length).map(({uri}) => uri)).toEqual(before)
})

test('events count between their start and their end, and one trend is new', async () => {
  const app = await open(() => ({events: useLiveEvents().feeds, trends: useGetTrendsQuery().data}))
  const {events, trends} = await app.find(now => now.events.length > 0 && now.trends && now)
  expect(events.map(({id}) => id)).toEqual(['falling-stars'])
  expect(trends!.trends.filter(({status}) => status === 'new')).toHaveLength(1)
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 5 * 3600_000)
  closeApp()
  const later = await open(() => useLiveEvents().feeds)
  await waitFor(() => expect(later.now).toEqual([]))
  clock.mockRestore()
})
