/*
 * Tests the saved, pinned, single and searched feeds in a running app against a sandbox server.
 * Each test opens an app whose callback gathers several hooks, changes something through a
 * mutation, a fault or an event, and waits with find until the hooks show the outcome. Whether the
 * network was needed is read from the sandbox's request log, which tests empty just before the
 * part they count. The query client is shared with the app, so some tests also read or change the
 * cache directly.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'
import {HANDS_FEED} from '../../../../../sandbox/world/identities'

const sandbox = await startSandbox({port: 0})
// Has to come before the dynamic imports below, so that the app modules find the settings when
// they load.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {DISCOVER_FEED_URI, TIMELINE_SAVED_FEED, VIDEO_FEED_URI} = await import(
  '@/atproto/built-in-feeds'
)
const {dynamicActivate} = await import('@/locale/i18n')
const {emitNetworkConfirmed} = await import('@/state/shell/navigation/events')
const {queryClient} = await import('@/state/queries/client')
const {useAddSavedFeedsMutation, useOverwriteSavedFeedsMutation, useUpdateSavedFeedsMutation} =
  await import('@/state/queries/preferences/mutations')
const {usePreferencesQuery} = await import('@/state/queries/preferences/query')
const {useMyListsQuery} = await import('@/state/lists/queries/my-lists')
const {closeApp, openApp} = await import('@/state/queries/testing')
const {usePopularFeedsSearch} = await import('./popular')
const {
  feedSourceInfoQueryKey,
  precacheFeedFromGeneratorView,
  storeFeedLike,
  useFeedSourceInfoQuery,
} = await import('./queries')
const {useResolveDidQuery, useResolveUriQuery} = await import('./resolve-did')
const {usePinnedFeedsInfos, useSavedFeeds} = await import('./saved')

const {amina, lea} = sandbox.accounts
/**
 * The address of the hands feed with its ending changed. If that address didn't end in hands, both
 * constants would name the same feed.
 */
const OUTSIDE = HANDS_FEED.replace(/hands$/, 'outside')

// A fault that a test didn't use up would otherwise hit the requests of the next one.
afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

/**
 * Compares the ends of the paths, so getFeedGenerator doesn't count a call of getFeedGenerators: a
 * test that rules out both must name both.
 */
const asked = (...methods: string[]) =>
  sandbox.requests.filter(({path}) => methods.some(method => path.endsWith(method))).length

/**
 * The queries and the mutations live in one app, so a test can change the preferences and see the
 * saved list and the pins follow.
 */
const openFeeds = () =>
  openApp(amina, () => ({
    saved: useSavedFeeds(),
    lists: useMyListsQuery('curate').data,
    pinned: usePinnedFeedsInfos().data?.map(({displayName}) => displayName),
    preferences: usePreferencesQuery().data,
    overwrite: useOverwriteSavedFeedsMutation().mutateAsync,
    add: useAddSavedFeedsMutation().mutateAsync,
    update: useUpdateSavedFeedsMutation().mutateAsync,
  }))
type Feeds = Awaited<ReturnType<typeof openFeeds>>

/**
 * Gives undefined during placeholder data, so a find that uses it waits for a real answer. Lists
 * carry a name and feeds a displayName; an entry without a view stays in the result as undefined
 * and still counts towards its length.
 */
const namesOf = ({saved}: Pick<Feeds['now'], 'saved'>) =>
  saved.isPlaceholderData
    ? undefined
    : saved.data?.feeds.map(({view}) => view && ('name' in view ? view.name : view.displayName))

/**
 * Replaces the whole list of saved feeds, once the preferences are loaded. The ids come from the
 * position: the first record is saved-0, the second saved-1.
 */
async function save(app: Feeds, feeds: {type: string; value: string; pinned: boolean}[]) {
  await app.find(({preferences}) => preferences)
  const records = feeds.map((feed, at) => ({...feed, id: `saved-${at}`}))
  await act(() => app.now.overwrite(records))
}

test('the own feeds and the timeline are never asked for', async () => {
  const app = await openFeeds()
  await app.find(namesOf)
  // Emptied in place, because asked reads this same array. What opening the app requested is not
  // counted.
  sandbox.requests.length = 0
  await save(app, [{...TIMELINE_SAVED_FEED}])
  await app.find(now => namesOf(now)?.length === 3)
  // Only the timeline was saved, yet three entries come back: the two own feeds stand before it,
  // and the timeline has no view to take a name from.
  expect(namesOf(app.now)).toEqual(['For You', 'Watch', undefined])
  expect(app.now.saved.data?.count).toBe(3)
  expect(asked('getFeedGenerators', 'getFeedGenerator', 'getList')).toBe(0)
})

test('what failed is left out, and asked for again when the network answers', async () => {
  const app = await openFeeds()
  const [{uri: list}] = await app.find(({lists}) => lists)
  // Only the call for feeds fails, twice; the list has a method of its own. So Good tables can
  // appear while Made by hand is still missing.
  sandbox.faults.next('app.zudi.feed.getFeedGenerators', {status: 502, times: 2})
  await save(app, [
    {type: 'feed', value: HANDS_FEED, pinned: true},
    {type: 'list', value: list, pinned: true},
  ])
  await app.find(now => namesOf(now)?.includes('Good tables'))
  // Nothing is saved again here: the event alone has to bring the missing feed back.
  act(() => emitNetworkConfirmed())
  await app.find(now => namesOf(now)?.includes('Made by hand'))
  await app.find(({pinned}) => pinned?.join() === 'For You,Watch,Made by hand,Good tables')
})

test('a feed that is gone for good is not asked for again and again', async () => {
  const app = await openFeeds()
  await save(app, [
    {type: 'list', value: `at://${amina.did}/app.zudi.graph.list/gone`, pinned: false},
  ])
  // The two own feeds are all that is left, so the missing list has been asked for and given up
  // before the log is emptied.
  await app.find(now => namesOf(now)?.length === 2)
  sandbox.requests.length = 0
  act(() => emitNetworkConfirmed())
  // Counting before the query rests could miss a request that the event had set off.
  await app.find(({saved}) => saved.fetchStatus === 'idle')
  expect(asked('getList')).toBe(0)
})

test('a pin shows at once in the list of saved feeds', async () => {
  const app = await openFeeds()
  await save(app, [{type: 'feed', value: OUTSIDE, pinned: false}])
  await app.find(now => namesOf(now)?.includes('Outside'))
  const record = app.now.preferences!.savedFeeds.find(({value}) => value === OUTSIDE)!
  await act(() => app.now.update([{...record, pinned: true}]))
  const entry = await app.find(({saved}) =>
    saved.data?.feeds.find(({config}) => config.value === OUTSIDE && config.pinned),
  )
  // The pin changes the existing record; a new id would mean that it had been replaced.
  expect(entry.config.id).toBe(record.id)
  await app.find(({pinned}) => pinned?.includes('Outside'))
})

// The second address is the discover feed's with an ending added. It still has to be answered as
// For You, without a lookup.
test.each([
  ['the own video feed', () => VIDEO_FEED_URI, 'Watch'],
  ['any other own feed', () => `${DISCOVER_FEED_URI}-new`, 'For You'],
])('%s needs no request', async (_, uriOf, name) => {
  sandbox.requests.length = 0
  const app = await openApp(undefined, () => useFeedSourceInfoQuery({uri: uriOf()}).data)
  const info = await app.find(data => data)
  expect([info.displayName, info.route.name]).toEqual([name, 'Home'])
  expect(asked('getFeedGenerator')).toBe(0)
})

test('the own feeds are called as the app’s language has it, also when that changes', async () => {
  const app = await openApp(amina, () => ({
    one: useFeedSourceInfoQuery({uri: VIDEO_FEED_URI}).data?.displayName,
    pinned: usePinnedFeedsInfos().data?.map(({displayName}) => displayName),
    saved: namesOf({saved: useSavedFeeds()}),
  }))
  // Passes only when the single feed, the pins and the saved list all show the name at the same
  // time.
  const named = (name: string) =>
    app.find(
      ({one, pinned, saved}) => one === name && [pinned, saved].every(all => all?.includes(name)),
    )
  await named('Watch')
  await act(() => dynamicActivate('fr'))
  await named('Regarder')
  // Puts English back, as other tests here expect names such as Watch.
  await act(() => dynamicActivate('en'))
})

test('a card opens its feed without a request, and never takes the place of a fresh answer', async () => {
  const app = await openApp(amina, () => ({
    found: usePopularFeedsSearch({query: 'mountains'}).data,
    info: useFeedSourceInfoQuery({uri: OUTSIDE}).data,
  }))
  const [view] = await app.find(({found}) => found?.length === 1 && found)
  const {likeCount = 0} = await app.find(({info}) => info)
  act(() => void storeFeedLike(queryClient, OUTSIDE, 'at://like'))
  // This view was fetched before the like. If it replaced the cached answer, the new likeUri and
  // the raised count would be lost.
  precacheFeedFromGeneratorView(queryClient, view)
  await app.find(({info}) => info?.likeUri === 'at://like' && info.likeCount === likeCount + 1)
  // The same like again counts once.
  act(() => void storeFeedLike(queryClient, OUTSIDE, 'at://like'))
  act(() => void storeFeedLike(queryClient, OUTSIDE, ''))
  await app.find(({info}) => info?.likeUri === '' && info.likeCount === likeCount)

  // With the entry removed, the view is the only source. It is read back at once, without a find,
  // so the precaching must write to the cache synchronously.
  queryClient.removeQueries({queryKey: feedSourceInfoQueryKey({uri: HANDS_FEED})})
  precacheFeedFromGeneratorView(queryClient, {...view, uri: HANDS_FEED})
  expect(queryClient.getQueryData(feedSourceInfoQueryKey({uri: HANDS_FEED}))).toMatchObject({
    route: {name: 'ProfileFeed'},
  })
})

test('a record is found by its owner’s handle, and a DID is taken as it is', async () => {
  sandbox.requests.length = 0
  const path = 'app.zudi.feed.generator/key'
  const app = await openApp(undefined, () => [
    useResolveUriQuery(`at://${lea.handle}/${path}`).data,
    useResolveUriQuery(`at://${amina.did}/${path}`).data,
    {did: useResolveDidQuery('').fetchStatus},
  ])
  await app.find(([first]) => first)
  expect(app.now).toEqual([
    {did: lea.did, uri: `at://${lea.did}/${path}`},
    {did: amina.did, uri: `at://${amina.did}/${path}`},
    {did: 'idle'},
  ])
  // Two addresses were resolved, but only the one with a handle needed the network.
  expect(asked('resolveHandle')).toBe(1)
})
