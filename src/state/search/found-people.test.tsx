/*
 * Tests the search for posts, from the helpers that batch and join them up to whole hooks run
 * against a sandbox server. One server serves all the tests, and its faults and request log are
 * shared, so they are cleared after each test.
 */
import {afterAll, afterEach, expect, test} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// The app's modules are imported with `await import` below this line, because static imports would
// run before the settings are set.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {buildHydratedPosts, toHydrationBatches, toSliceItem} = await import(
  '@/state/search/queries/hydrate'
)
const own = await import('@/state/search/queries/own')
const {useAskSearchPosts} = await import('./ask-posts')
const {useLoadOn} = await import('@/state/queries/useLoadOn')

const {amina} = sandbox.accounts
const SEARCH = '/api/v1/feed/search'

afterEach(() => {
  sandbox.faults.clear()
  // Emptied in place, so that the next test counts only its own requests.
  sandbox.requests.length = 0
  closeApp()
})
afterAll(() => sandbox.close())

const opts = {userDid: 'did:plc:me', prefs: {labelers: [], mutedWords: [], hiddenPosts: []}}
const options = opts as unknown as ModerationOpts
const post = (uri: string, more: object = {}) =>
  ({
    uri,
    author: {did: `did:plc:${uri}`, handle: 'a.test'},
    record: {text: uri},
    ...more,
  }) as PostView

test.each<[string, (string[] | 'pending' | 'failed')[], string[]]>([
  ['none shows before those above it', ['pending', ['c']], []],
  ['what failed holds nobody up', ['failed', ['c']], ['c']],
  [
    'each shows once, at its first place',
    [
      ['a', 'b'],
      ['c', 'a'],
    ],
    ['a', 'b', 'c'],
  ],
])('%s', (_, results, expected) => {
  const batches = [
    ['b', 'a'],
    ['a', 'c'],
  ]
  // `results` go by batch: while the first is 'pending', the 'c' that the second has read is held
  // back; once the first has 'failed', 'c' comes through.
  const read = results.map(one => (typeof one === 'string' ? one : one.map(uri => post(uri))))
  const found = buildHydratedPosts(batches, read, options).map(({uri}) => uri)
  expect(found.toSorted()).toEqual(expected)
})

test('addresses are read 25 at a time, page by page', () => {
  const page = Array.from({length: 30}, (_, index) => `${index}`)
  // Batches don't cross pages: 30 addresses give 25 and 5, and the single one of the next page
  // isn't added to the 5.
  expect(toHydrationBatches([page, ['x']]).map(({length}) => length)).toEqual([25, 5, 1])
})

test('a post stays the same item under the same options', () => {
  const one = post('a')
  expect(toSliceItem(one, options)).toBe(toSliceItem(one, options))
  // The item hangs on the identity of `options`, not on its content: an equal copy makes a new
  // item.
  expect(toSliceItem(one, {...options})).not.toBe(toSliceItem(one, options))
  expect(toSliceItem(post('b', {record: undefined}), options)).toBeUndefined()
})

test('pictures, videos and all else of one word are asked for once, and one letter not at all', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    own.useMirvakSearchVideos('tea')
    own.useMirvakSearchPhotos('tea')
    own.useMirvakSearchTop(' t ')
    return own.useMirvakFeedSearch('tea').data
  })
  await app.find(data => own.selectPostUris(data).length)
  const asked = sandbox.requests.filter(({path}) => path.endsWith(SEARCH))
  // Four searches are mounted but one request is logged: those for 'tea' share it, and ' t ' is a
  // single letter once trimmed, so it sends none.
  expect(asked.map(({query}) => query)).toEqual([{q: 'tea', tab: 'top', limit: '30'}])
})

test('behind pages of words the pictures are found, without those of people who are blocked or muted', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    const search = useAskSearchPosts('scribbled')
    const {posts, pageCount} = search
    useLoadOn({count: posts.length, enough: 6, pageCount, query: search})
    return search
  })
  const posts = await app.find(search => search.posts.length >= 6 && search.posts)
  // One post by a blocked or muted author would add a second handle to the set.
  expect(new Set(posts.map(({author}) => author.handle))).toEqual(new Set(['scribe.zudi.test']))
})

test('one search that fails leaves what the other finds', async () => {
  sandbox.faults.next(SEARCH, {status: 500, times: 20})
  const app = await openApp(amina, () => {
    useBackend()
    return useAskSearchPosts('tea')
  })
  const found = await app.find(search => search.posts.length > 0 && search)
  // `isError` needs both sides to fail; here the faults hit the own search, and the network's
  // posts still fill the list.
  expect(found.isError).toBe(false)
})
