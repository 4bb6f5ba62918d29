/*
 * Tests the post feed query and what it is built from: the choice of source, tuning, selection of
 * pages, filling and polling. The first tests draw `Feed` inside the real providers against a
 * sandbox server; each drawing leaves the hook's result in `feed`, where the tests read it. Most
 * of the later ones call the functions directly with posts from the fixtures. Query cache, stored
 * session and queued faults are shared by all tests, so they are reset around each.
 */
import {act, cleanup, render, waitFor} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Agent} from '@/atproto/agent'
import type {FeedViewPost} from '@/atproto/lexicon/feed'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {post, reply, repost} from '@/lib/feeds/api/tuner/fixtures'
import type {FeedAPI} from '@/lib/feeds/api/types'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../../sandbox/server'
import type {FeedDisplayPage, FeedPageRecord} from './types'

const sandbox = await startSandbox({port: 0})
// Must come before the imports below, so that modules which read their settings while loading find
// those of the sandbox.
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, IS_DEV: false}

const persisted = await import('@/state/persisted')
const {setting} = await import('@/env/settings')
const session = await import('@/state/session')
const {useLanguagePrefsApi} = await import('@/state/preferences')
const {Provider: Moderation} = await import('@/state/moderation/options')
const {QueryProvider} = await import('@/state/queries/QueryProvider')
const {queryClient} = await import('@/state/queries/client')
const {getActionHistory} = await import('@/state/people/queries/my-accounts/action-history')
const {updateProfileShadow} = await import('@/state/cache/profile-shadow')
const {createApi} = await import('./create-api')
const {findAllPostsInQueryData, findAllProfilesInQueryData} = await import('./cached')
const {chooseTuners, useFeedTuners} = await import('./feed-tuners')
const {createFilling} = await import('./fill')
const {RQKEY} = await import('./keys')
const {pollLatest} = await import('./latest')
const {createPageSelection} = await import('./select')
const {usePostFeedQuery} = await import('./query')
const {PAGE_SIZE} = await import('@/lib/feeds/limits')

const {amina, brahim, houda, omar} = sandbox.accounts
const {DISCOVER_FEED_URI, VIDEO_FEED_URI} = sandbox.settings

/**
 * Set anew at each drawing. Read it after `act` or inside `waitFor`, and don't keep a copy across
 * a change: that would be the result of an older drawing.
 */
let feed: ReturnType<typeof usePostFeedQuery>
let api: ReturnType<typeof session.useSessionApi>

function Feed({feedDesc}: {feedDesc: string}) {
  feed = usePostFeedQuery(feedDesc)
  return null
}

/**
 * Hands the session's functions out of the tree, so that `signIn` can call them. It works only
 * once `open` has drawn the app.
 */
function SessionApi() {
  api = session.useSessionApi()
  return null
}

let tuners: ReturnType<typeof useFeedTuners>
let languages: ReturnType<typeof useLanguagePrefsApi>

function Tuners() {
  tuners = useFeedTuners('feedgen|at://x')
  languages = useLanguagePrefsApi()
  return null
}

const App = ({children}: PropsWithChildren) => (
  <session.Provider>
    <QueryProvider>
      <Moderation>
        <SessionApi />
        {children}
      </Moderation>
    </QueryProvider>
  </session.Provider>
)

async function open(feedDesc: string) {
  await persisted.init()
  return render(
    <App>
      <Feed feedDesc={feedDesc} />
    </App>,
  )
}

/**
 * Needs an app that is already drawn, as `api` comes from there. The feed under test stays mounted
 * while the account changes.
 */
async function signIn({handle, password} = amina) {
  const service = String(sandbox.settings.MIRVAK_SERVICE)
  await act(() =>
    api.login({service, identifier: handle, password, authFactorToken: ''}, 'LoginForm'),
  )
}

/**
 * Post addresses in the order of display, with those of a thread's other posts among them; empty
 * while nothing has loaded.
 */
const uris = () =>
  feed.data?.pages.flatMap(({slices}) => slices.flatMap(({items}) => items.map(({uri}) => uri))) ??
  []

// Each test starts signed out, whoever the one before has signed in.
beforeEach(async () => {
  await persisted.write('session', {accounts: []})
})
// Unmounts before the cache is emptied, so that no mounted feed is left looking at queries that
// are gone.
afterEach(() => {
  cleanup()
  queryClient.clear()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

test('the home timeline pages on without showing a post twice, nor anybody who is muted', async () => {
  await open('following')
  await signIn()
  await waitFor(() => expect(uris().length).toBeGreaterThan(PAGE_SIZE / 2))
  const [first] = feed.data!.pages
  await act(() => feed.fetchNextPage())
  await waitFor(() => expect(feed.isFetchingNextPage).toBe(false))
  expect(feed.data!.pages.length).toBeGreaterThan(1)
  // Compared by identity: the next page must not rebuild the slices of the page before it.
  expect(feed.data!.pages[0].slices).toBe(first.slices)
  expect(new Set(uris()).size).toBe(uris().length)
  // A post's address contains its author's DID, so searching the addresses is enough to find a
  // muted author's posts.
  expect(uris().filter(uri => uri.includes(brahim.did))).toEqual([])

  const [known] = uris()
  const handle = feed.data!.pages[0].slices[0].items[0].post.author.handle
  const byHandle = known.replace(/did:[^/]+/, handle)
  expect([...findAllPostsInQueryData(queryClient, byHandle)][0]?.uri).toBe(known)
  expect([...findAllPostsInQueryData(queryClient, 'nothing')]).toEqual([])
  const did = known.split('/')[2]
  expect([...findAllProfilesInQueryData(queryClient, did)].length).toBeGreaterThan(0)
})

test('a mute takes somebody out of the loaded pages at once, and brings them back', async () => {
  await open('following')
  await signIn()
  // Counts slices in which omar wrote one of the posts or is the one who reposted; a mute has to
  // remove both kinds.
  const shown = () =>
    feed.data?.pages.flatMap(({slices}) =>
      slices.filter(
        ({items, reason}) =>
          items.some(({post}) => post.author.did === omar.did) ||
          (reason && 'by' in reason && reason.by.did === omar.did),
      ),
    ).length
  await waitFor(() => expect(shown()).toBeGreaterThan(0))
  act(() => updateProfileShadow(queryClient, omar.did, {muted: true}))
  // Checked without waiting: the shadow changes what is selected from loaded pages, and no request
  // is needed.
  expect(shown()).toBe(0)
  act(() => updateProfileShadow(queryClient, omar.did, {muted: false}))
  expect(shown()).toBeGreaterThan(0)
  // A block still under way, with a placeholder for its address, hides as much as a finished one.
  act(() => updateProfileShadow(queryClient, omar.did, {blockingUri: 'pending'}))
  expect(shown()).toBe(0)
})

test('a feed whose posts are all filtered away gives up by itself; one that fails waits for a retry', async () => {
  const author = {...post('x', 1).author, viewer: {muted: true}}
  const path = 'app.zudi.feed.getListFeed'
  // Queues pages of one muted post each. Post and cursor differ from page to page, so
  // `nextPageParam` sees something new each time and doesn't end the feed; what stops the loading
  // is the limit in `createFilling`.
  const hide = (pages: number) => {
    for (let page = 0; page < pages; page++) {
      const body = {feed: [{post: {...post('x', page), author}}], cursor: `after ${page}`}
      sandbox.faults.next(path, {status: 200, body})
    }
  }
  // Requests without a cursor are for a first page and don't count here.
  const nextPages = () =>
    sandbox.requests.filter(request => request.path.endsWith(path) && request.query.cursor).length
  const settle = () => new Promise(resolve => setTimeout(resolve, 200))
  // Signs in over another feed and takes it down before any answer is queued, so the queued pages
  // are left for the list opened next.
  await open('likes|nobody')
  await signIn()
  cleanup()

  hide(100)
  await open('list|at://did:web:x.test/app.zudi.graph.list/1')
  // 49 is the number of pages in a row that `createFilling` asks for while the list stays short.
  // With the first page, 50 of the 100 queued answers are used, so the stop isn't due to running
  // out.
  await waitFor(() => expect(nextPages()).toBe(49), {timeout: 10_000})
  // Time for a 50th request to show itself; `waitFor` alone would be content with passing through
  // 49.
  await settle()
  expect(nextPages()).toBe(49)
  cleanup()

  // Drops the answers left over from the first list, which would otherwise be served to the
  // second.
  sandbox.faults.clear()
  hide(2)
  // Plenty of failures, so that a repeated request can't get through to a real answer.
  sandbox.faults.next(path, {status: 500, times: 500})
  await open('list|at://did:web:x.test/app.zudi.graph.list/2')
  await waitFor(() => expect(feed.isFetchNextPageError).toBe(true))
  // Compared with itself, since the requests of the first list are still in the count.
  const asked = nextPages()
  await settle()
  expect(nextPages()).toBe(asked)
})

test('a guest is told when posts are for signed-in readers only', async () => {
  // The label comes from the author and asks that signed-out readers not be shown the post. As it
  // is the one post on the page, none passes and `assertSomePostsPassModeration` throws.
  const own = {
    ...post('houda', 1),
    labels: [
      {src: 'did:web:houda.test', uri: post('houda', 1).uri, val: '!no-unauthenticated', cts: ''},
    ],
  }
  sandbox.faults.next('app.zudi.feed.getAuthorFeed', {status: 200, body: {feed: [{post: own}]}})
  await open(`author|${houda.did}|posts_with_replies`)
  await waitFor(() => expect(feed.isError).toBe(true))
  expect(String(feed.error)).toContain('FeedSignedInOnly')
})

const agent = {did: 'did:web:me.test'} as Agent
/**
 * `more` goes last, so a case can override the defaults, the empty `feedParams` included.
 */
const create = (feedDesc: string, more: Partial<Parameters<typeof createApi>[0]> = {}) =>
  createApi({feedDesc, feedParams: {}, feedTuners: [], agent, ...more})

test('every descriptor has its source', () => {
  const other = 'at://did:web:x.test/app.zudi.feed.generator/a'
  // Descriptor, name of the expected class, and what to change in the arguments of `createApi`.
  // The `suggested` ending counts for the own discover feed; with another generator it leads to
  // the ordinary custom source. A descriptor of no known kind is read as the following feed.
  const cases: [string, string, Partial<Parameters<typeof createApi>[0]>?][] = [
    ['following', 'FollowingFeedAPI'],
    ['following', 'HomeFeedAPI', {enableFollowingToDiscoverFallback: true}],
    [
      'following',
      'MergeFeedAPI',
      {enableFollowingToDiscoverFallback: true, feedParams: {mergeFeedEnabled: true}},
    ],
    ['author|did:web:x.test|posts_with_replies', 'AuthorFeedAPI'],
    ['likes|did:web:x.test', 'LikesFeedAPI'],
    [`feedgen|${DISCOVER_FEED_URI}`, 'MirvakFeedAPI'],
    [`feedgen|${DISCOVER_FEED_URI}|suggested`, 'SuggestedFeedAPI'],
    [`feedgen|${other}|suggested`, 'CustomFeedAPI'],
    ['list|at://x', 'ListFeedAPI'],
    ['playlist|did:web:x.test', 'DramaFeedAPI'],
    ['interest|food', 'InterestFeedAPI'],
    ['demo', 'DemoFeedAPI'],
    ['posts|at://a,at://b', 'PostListFeedAPI'],
    ['anything', 'FollowingFeedAPI'],
  ]
  for (const [feedDesc, source, more] of cases) {
    // The descriptor is passed as the message, so that a failure names its case.
    expect(create(feedDesc, more).constructor.name, feedDesc).toBe(source)
  }
})

test('the own discover feed stands in for the network’s, unless the descriptor says "open"', async () => {
  const network = `feedgen|${setting('ZUDI_DISCOVER_FEED_URI')}`
  expect(create(network).constructor.name).toBe('MirvakFeedAPI')
  expect(create(`${network}|open`).constructor.name).toBe('CustomFeedAPI')
})

test('feeds are tuned by their kind', () => {
  const choice = {
    contentLanguages: ['fr'],
    userDid: '',
    hideReplies: false,
    hideReposts: false,
    hideQuotePosts: false,
  }
  // The number is how many tuners are chosen; the third entry changes the viewer's choice for that
  // case alone.
  const cases: [string, number, Partial<typeof choice>?][] = [
    ['author|x|posts_with_replies', 1],
    ['author|x|posts_and_author_threads', 0],
    [`feedgen|${VIDEO_FEED_URI}`, 1],
    ['feedgen|at://x', 2],
    ['following', 4],
    ['list|at://x', 6, {hideReposts: true, hideQuotePosts: true, hideReplies: true}],
    ['likes|x', 0],
  ]
  for (const [feedDesc, count, more] of cases) {
    expect(chooseTuners(feedDesc, {...choice, ...more}), feedDesc).toHaveLength(count)
  }
})

const moderationOpts: ModerationOpts = {
  userDid: 'did:web:me.test',
  prefs: {adultContentEnabled: false, labels: {}, labelers: [], mutedWords: [], hiddenPosts: []},
}
/**
 * The empty `api` will do because selecting pages doesn't call it. Tests that poll put in a source
 * of their own.
 */
const page = (feed: FeedViewPost[]): FeedPageRecord => ({
  api: {} as FeedAPI,
  feed,
  fetchedAt: 0,
  cursor: 'on',
})
/**
 * One string for each slice, its posts from the top down: `noor 1 > omar 1` is omar's answer below
 * noor's post.
 */
const texts = (page: FeedDisplayPage) =>
  page.slices.map(({items}) => items.map(({record}) => record.text).join(' > '))

test('a muted author takes the whole slice along, except on their own page', () => {
  const muted = post('noor', 1)
  muted.author = {...muted.author, viewer: {muted: true}}
  // The muted post is just the parent here. Omar, who answers it, isn't muted, yet his answer goes
  // with it.
  const pages = [page([reply(post('omar', 1), muted), {post: post('lea', 1)}])]
  const data = {pages, pageParams: []}
  const inputs = {feedTuners: [], moderationOpts, isDiscover: true}
  const select = createPageSelection()

  const first = select(data, inputs)
  expect(texts(first.pages[0])).toEqual(['lea 1'])
  // Selecting for discover also notes the shown posts as seen. The hidden thread must not be among
  // them.
  expect(getActionHistory().seen.map(({uri}) => uri)).toEqual([post('lea', 1).uri])
  // The inputs are a new object with the same members. Getting the same result back shows that the
  // members are compared, not the object around them.
  expect(select(data, {...inputs})).toBe(first)
  // The same feed, opened again.
  expect(createPageSelection()(data, {...inputs})).toBe(first)

  // With the filter lifted for noor, the thread is back, and her post isn't blurred either, so her
  // own page can be read.
  const ownPage = select(data, {...inputs, ignoreFilterFor: muted.author.did})
  expect(texts(ownPage.pages[0])).toEqual(['noor 1 > omar 1', 'lea 1'])
  expect(ownPage.pages[0].slices[0].items[0].moderation.ui('contentList').blur).toBe(false)
})

test('a word that was muted for a while lets posts through once the feed is opened later', () => {
  vi.useFakeTimers()
  const expiresAt = new Date(Date.now() + 60_000).toISOString()
  // The word matches the text of the fixture, `lea 1`, and runs out after a minute.
  const word = {id: '1', value: 'lea', targets: ['content'], actorTarget: 'all', expiresAt}
  const prefs = {...moderationOpts.prefs, mutedWords: [word]} as ModerationOpts['prefs']
  const inputs = {feedTuners: [], moderationOpts: {...moderationOpts, prefs}, isDiscover: false}
  const data = {pages: [page([{post: post('lea', 1)}])], pageParams: []}
  // A new selection each time, as when a feed is opened, but with the very same data and inputs. A
  // result kept from before the word ran out must not be handed out again.
  const open = () => createPageSelection()(data, inputs).pages.flatMap(texts)
  expect(open()).toEqual([])
  vi.advanceTimersByTime(3_600_000)
  expect(open()).toEqual(['lea 1'])
  vi.useRealTimers()
})

test('whom a muted person has answered or reposted is still shown by themselves', () => {
  const muted = post('noor', 1)
  muted.author.viewer = {muted: true}
  const [mine, theirs] = [post('amina', 1), post('lea', 1)]
  // The order matters: noor's answer and repost come first and are dropped, then the same two
  // posts come by themselves. Had the dropped slices marked their posts as shown, these would be
  // lost as repeats.
  const feed = [reply(muted, mine), repost({post: theirs}, 'noor'), {post: mine}, {post: theirs}]
  const by = (feed[1].reason as {by: {viewer?: object}}).by
  // A reposter's mute is read from the reason, which carries a profile of its own.
  by.viewer = {muted: true}
  const inputs = {feedTuners: [], moderationOpts, isDiscover: false}
  const [shown] = createPageSelection()({pages: [page(feed)], pageParams: []}, inputs).pages
  expect(texts(shown)).toEqual(['amina 1', 'lea 1'])
  // The changed address makes it a post the tuner hasn't met, so it is refused for the mute and
  // not as a repeat. `pollLatest` relies on this to announce no post that would be hidden.
  expect(shown.tuner.tune([{post: {...muted, uri: `${muted.uri}0`}}], {dryRun: true})).toEqual([])
})

test('a further page leaves those before as they are, and repeats nothing of them', () => {
  const select = createPageSelection()
  const inputs = {feedTuners: [], moderationOpts, isDiscover: false}
  const one = page([{post: post('a', 1)}])
  const two = page([{post: post('a', 1)}, {post: post('a', 2)}])
  const first = select({pages: [one], pageParams: []}, inputs)
  const both = select({pages: [one, two], pageParams: []}, inputs)
  expect(both.pages[0]).toBe(first.pages[0])
  expect(texts(both.pages[1])).toEqual(['a 2'])
  // What a poll asks whether a post is new to the top of the feed.
  const [a2] = two.feed.slice(1)
  // The first page's tuner knows nothing of what the second page showed, so `a 2` is still new to
  // it.
  expect(both.pages[0].tuner.tune([a2], {dryRun: true})).toHaveLength(1)
  // The same pages the other way round: `two` now shows both posts and `one` has nothing left.
  // What was worked out for a page holds only after the same pages before it. The empty page stays
  // in the list.
  const turned = select({pages: [two, one], pageParams: []}, inputs)
  expect(turned.pages.map(texts)).toEqual([['a 1', 'a 2'], []])
})

test('a list is filled up to what was wanted, and no further', () => {
  // The calls below build on each other. The refresh sets the goal to `PAGE_SIZE`; one post less
  // asks for more, a full page doesn't. Fetching on from there raises the goal to twice
  // `PAGE_SIZE`, so three more posts are too few and it asks again, unless there is nothing more
  // to fetch.
  const needsMore = createFilling()
  const rest = {isRefreshing: false, isFetchingNextPage: false, canFetchMore: true}
  expect(needsMore({...rest, count: 0, isRefreshing: true})).toBe(false)
  expect(needsMore({...rest, count: PAGE_SIZE - 1})).toBe(true)
  expect(needsMore({...rest, count: PAGE_SIZE})).toBe(false)
  expect(needsMore({...rest, count: PAGE_SIZE, isFetchingNextPage: true})).toBe(false)
  expect(needsMore({...rest, count: PAGE_SIZE + 3})).toBe(true)
  expect(needsMore({...rest, count: PAGE_SIZE + 3, canFetchMore: false})).toBe(false)
})

test('a newer post waits only when it would be shown, and is new', async () => {
  // Dated now, since a post older than `MAX_NEW_POST_AGE` isn't announced.
  const newest = {post: post('lea', 9, {record: {createdAt: new Date().toISOString()}})}
  const select = createPageSelection()
  const inputs = {feedTuners: [], moderationOpts, isDiscover: false}
  const peekLatest = vi.fn(async (): Promise<FeedViewPost | undefined> => newest)
  const source = {peekLatest} as unknown as FeedAPI
  // The selection passes `api` on to the page it returns, which is where `pollLatest` finds it.
  const data = {pages: [{...page([{post: post('a', 1)}]), api: source}], pageParams: []}
  const [shown] = select(data, inputs).pages

  expect(await pollLatest(undefined)).toBe(false)
  expect(await pollLatest(shown)).toBe(true)
  // No post at all, the one that already stands at the top, and one whose date is too old.
  for (const answer of [undefined, {post: post('a', 1)}, {post: post('old', 1)}]) {
    peekLatest.mockResolvedValueOnce(answer)
    expect(await pollLatest(shown)).toBe(false)
  }
  peekLatest.mockRejectedValueOnce(new Error('down'))
  // A failed request is passed on to the caller and not taken for "nothing new".
  await expect(pollLatest(shown)).rejects.toThrow('down')
  preview.appState.set('background')
  // Undefined and not false: in the background the feed isn't asked, so there is no answer either
  // way.
  expect(await pollLatest(shown)).toBeUndefined()
  // The app state is shared, so it is put back for the tests that follow.
  preview.appState.set('active')
})

test('a profile opened without parameters is found by its key alone', () => {
  // Queries are found by the content of their key, so leaving the parameters out has to give the
  // same key as passing none.
  expect(RQKEY('author|x|y')).toEqual(RQKEY('author|x|y', {}))
})

test('the tuners stay the same when another setting of languages is written', async () => {
  await persisted.init()
  render(
    <App>
      <Tuners />
    </App>,
  )
  const before = tuners
  act(() => languages.savePostLanguageToHistory())
  // Writing the language history touches the same preferences but not the content languages. New
  // tuners would be a changed input to the selection, and the loaded pages would be worked out
  // again for nothing.
  expect(tuners).toBe(before)
  act(() => languages.setContentLanguages(['fr', 'ar']))
  expect(tuners).not.toBe(before)
})
