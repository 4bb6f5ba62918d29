/*
 * Runs the discover grid against a local sandbox server, with the real hooks drawn by `openApp`
 * and read through `app.find` and `app.now`. The sandbox and its settings have to be there before
 * the modules are imported, hence the awaited imports below. Queued faults make the suggestions or
 * a feed fail, and a faked date moves past the rest that follows. The last test needs no server:
 * it joins two made-up feeds with `bothFeeds`.
 */
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'
import type {GridFeed} from './grid-feed'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, IS_DEV: false}

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {preview} = await import('@/platform/preview')
const {mediaOf} = await import('@/lib/records/post')
const {updateProfileShadow} = await import('@/state/cache/profile-shadow')
const {queryClient} = await import('@/state/queries/client')
const {feedReader} = await import('@/lib/feeds/api/reader')
const {getSharedPublicAgent} = await import('@/state/session/agent/agent')
const {bothFeeds, useDiscoverGridPosts} = await import('./discover')

feedReader.fill(() => ({
  contentLanguages: () => ['en'],
  appLanguage: () => 'en',
  tasteTexts: () => [],
  publicAgent: getSharedPublicAgent,
}))
const useGrid = () => {
  useBackend()
  return useDiscoverGridPosts()
}

afterEach(() => {
  vi.useRealTimers()
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

test('the suggestions fill the grid, each post once, without whoever is blocked', async () => {
  const app = await openApp(sandbox.accounts.amina, useGrid)
  const {items} = await app.find(grid => grid.items.length > 3 && grid)
  expect(items.every(({post}) => mediaOf(post))).toBe(true)
  const {did} = items[0].post.author
  // The block is written to the local shadow alone; the author filter in `useFeedGridPosts` then
  // drops the author's posts from pages already loaded.
  updateProfileShadow(queryClient, did, {blockingUri: 'at://x/y/z'})
  await app.find(grid => grid.items.length && grid.items.every(({post}) => post.author.did !== did))
  app.now.fetchNextPage()
  // Called again before the first request can have ended. `oneFeed` ignores the call or passes
  // `cancelRefetch: false`, so it joins the running request instead of starting it over.
  app.now.fetchNextPage()
  const after = await app.find(grid => grid.pageCount > 1 && !grid.isFetchingNextPage && grid)
  expect(new Set(after.items.map(({uri}) => uri)).size).toBe(after.items.length)
})

const comeBack = () => {
  preview.appState.set('background')
  preview.appState.set('active')
}
// The hour differs from case to case because the time of the last failure outlives a test: each
// one starts an hour after the one before, well past the ten minutes.
test.each([
  ['a refresh', 1, (grid: GridFeed) => void grid.refetch()],
  ['the app in front again', 2, comeBack],
])('suggestions that failed are back ten minutes later with %s', async (_, hour, act) => {
  // After the rest that the test before has left behind.
  vi.useFakeTimers({toFake: ['Date'], now: Date.now() + hour * 3_600_000})
  const asked = () => sandbox.requests.filter(({path}) => path.endsWith('/suggested')).length
  const before = asked()
  sandbox.faults.next('*/suggested', {status: 500})
  const app = await openApp(sandbox.accounts.amina, useGrid)
  await app.find(({items, isRefetching}) => items.length && !isRefetching)
  act(app.now)
  await app.find(({items, isRefetching}) => items.length && !isRefetching)
  // The one request is the first, failed one. Refreshing or coming back during the rest must not
  // ask for suggestions again.
  expect(asked()).toBe(before + 1)

  // Just the date is faked, so this moves the clock past the rest by a millisecond while the
  // waiting in `find` runs on real timers.
  vi.advanceTimersByTime(10 * 60_000 + 1)
  act(app.now)
  // The count comes first, since the general posts still on screen would meet the other two
  // conditions at once.
  await app.find(({items, isRefetching}) => asked() > before + 1 && items.length && !isRefetching)
  expect(asked()).toBe(before + 2)
})

test('a refresh that finds the suggestions still down brings new general posts', async () => {
  vi.useFakeTimers({toFake: ['Date'], now: Date.now() + 3 * 3_600_000})
  // Two failures: one for the opening, one for the retry that `refetch` makes after the rest. With
  // the suggestions down again, it goes on to refresh the general posts, whose `updatedAt` must
  // then be no older than the call.
  sandbox.faults.next('*/suggested', {status: 500, times: 2})
  const app = await openApp(sandbox.accounts.amina, useGrid)
  await app.find(({items, isRefetching}) => items.length && !isRefetching)
  vi.advanceTimersByTime(10 * 60_000 + 1)
  const asked = Date.now()
  await app.now.refetch()
  await app.find(({items, updatedAt}) => items.length && updatedAt >= asked)
})

test('a guest, who gets no suggestions, sees the own feed also while the network’s fails', async () => {
  sandbox.faults.next('app.zudi.feed.getFeed', {status: 500, times: 99})
  const app = await openApp(undefined, useDiscoverGridPosts)
  await app.find(({items, isError}) => items.length > 0 && !isError)
})

test('two feeds are read one after the other, and a post of both stands once', () => {
  const fetched: string[] = []
  const feed = (name: string, uris: string, about: Partial<GridFeed>) =>
    ({
      items: uris.split(' ').map(uri => ({uri})),
      fetchNextPage: () => fetched.push(name),
      ...about,
    }) as unknown as GridFeed
  // Traced: `b` stands in both and is kept from the first, which gives `a b c`. The network's
  // error stays hidden as long as the own feed works.
  const own = feed('own', 'a b', {hasNextPage: true, isError: false})
  const network = feed('network', 'b c', {hasNextPage: true, isError: true})
  const both = bothFeeds(own, network)
  expect(both.items.map(({uri}) => uri).join(' ')).toBe('a b c')
  expect(both.isError).toBe(false)
  both.fetchNextPage()
  // With the own feed at its end, `fetchNextPage` is the network's, so the calls land as own, then
  // network.
  const later = bothFeeds({...own, hasNextPage: false}, network)
  expect(later.hasNextPage).toBe(true)
  later.fetchNextPage()
  expect(fetched).toEqual(['own', 'network'])
  expect(bothFeeds({...own, hasNextPage: false}, {...network, hasNextPage: false})).toMatchObject({
    hasNextPage: false,
  })
})
