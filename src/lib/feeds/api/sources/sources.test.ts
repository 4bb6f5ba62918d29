/*
 * Runs the feed sources against a sandbox server, once signed in and once as a guest. Tests plant
 * faults for coming requests and then look at the pages and at the requests the sandbox recorded.
 * The server, the agents and the loaded modules are shared, so likes and the rest of the
 * suggestions outlast a test; those on suggestions move the clock on to get past it.
 */
import {afterAll, afterEach, beforeAll, expect, test, vi} from 'vitest'
import type {Agent} from '@/atproto/agent'
import {type Sandbox, startSandbox} from '../../../../../sandbox/server'
import type {FeedItem} from '../types'

let sandbox: Sandbox
let agent: Agent
let guest: Agent
let discover: string

/**
 * The sources are imported only when this is called, which lets beforeAll put the settings in
 * place first.
 */
const load = async () => ({
  ...(await import('./author')),
  ...(await import('./custom')),
  ...(await import('./drama')),
  ...(await import('./home')),
  ...(await import('./interest')),
  ...(await import('./likes')),
  ...(await import('./list')),
  ...(await import('../merge')),
  ...(await import('./mirvak')),
  ...(await import('./post-list')),
  ...(await import('./suggested')),
})
let api: Awaited<ReturnType<typeof load>>

beforeAll(async () => {
  // Port 0 lets the system choose a free port.
  sandbox = await startSandbox({port: 0})
  globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
  discover = String(sandbox.settings.DISCOVER_FEED_URI)
  const {Agent} = await import('@/atproto/agent')
  const {feedReader} = await import('../reader')
  const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
  const {registerUser} = await import('@/lib/api/mirvak/users')
  api = await load()

  agent = new Agent({service: String(sandbox.settings.MIRVAK_SERVICE)})
  guest = new Agent({service: String(sandbox.settings.PUBLIC_APPVIEW)})
  const {did, handle, password} = sandbox.accounts.amina
  await agent.login({identifier: handle, password})
  const {accessJwt} = agent.session!
  const {data} = await registerUser({did, handle, accessJwt})
  getMirvakApiClient().setAuth(did, data!.token!)
  // Later tests expect these very values in headers, queries and bodies.
  feedReader.fill(() => ({
    contentLanguages: () => ['ar', 'fr'],
    appLanguage: () => 'ar',
    tasteTexts: () => ['pottery and bread'],
    publicAgent: () => guest,
  }))
})
afterAll(() => sandbox.close())
// Also runs after a failed test, so neither a planted fault nor a stopped clock reaches the next
// one.
afterEach(() => {
  sandbox.faults.clear()
  vi.useRealTimers()
})

/**
 * The star covers whatever stands before the method in the path.
 */
const answer = (method: string, fault: Parameters<Sandbox['faults']['next']>[1]) =>
  sandbox.faults.next(`*${method}`, fault)
const uris = (feed: FeedItem[]) => feed.map(({post}) => post.uri)
/**
 * The list grows over the whole run, so tests look at its end or compare counts.
 */
const asked = (method: string) => sandbox.requests.filter(({path}) => path.endsWith(method))
const count = async (method: string, run: () => Promise<unknown>) => {
  const before = asked(method).length
  await run()
  return asked(method).length - before
}

test('a reader who follows nobody gets the marker, then the discover feed', async () => {
  const home = new api.HomeFeedAPI({agent})
  answer('getTimeline', {status: 200, body: {feed: []}})
  const first = await home.fetch({limit: 5})
  expect(uris(first.feed).slice(0, 1)).toEqual(['fallback-marker-post'])
  // The marker and the five posts of the discover feed; the limit does not count the marker.
  expect(first.feed).toHaveLength(6)
  const second = await home.fetch({cursor: first.cursor, limit: 5})
  expect(uris(second.feed)).not.toContain('fallback-marker-post')
  expect(uris(first.feed)).not.toEqual(expect.arrayContaining(uris(second.feed)))

  // A fetch without a cursor starts over with the timeline, whose real posts have addresses that
  // begin with at:, unlike the marker.
  const [fresh] = (await home.fetch({limit: 5})).feed
  expect(fresh.post.uri).toMatch(/^at:/)
})

test('a discover feed that fails at the switch takes no posts away, and is asked again', async () => {
  const home = new api.HomeFeedAPI({agent})
  const {feed} = (await agent.call('app.zudi.feed.getTimeline', {limit: 3})).data
  answer('getTimeline', {status: 200, body: {feed}})
  // The first failure meets the page that still has three posts to show, the second the page after
  // it. The third request gets through.
  answer('getFeedSkeleton', {status: 500, times: 2})
  const last = await home.fetch({limit: 5})
  expect(uris(last.feed)).toEqual(uris(feed))
  // Now no posts are at hand, so the error comes out; the same cursor can be used again
  // afterwards.
  await expect(home.fetch({cursor: last.cursor, limit: 5})).rejects.toThrow('500')
  const next = await home.fetch({cursor: last.cursor, limit: 5})
  expect(uris(next.feed)[0]).toBe('fallback-marker-post')
  expect(next.feed).toHaveLength(6)

  // With nothing at hand the page fails as a whole.
  answer('getTimeline', {status: 200, body: {feed: []}})
  answer('getFeedSkeleton', {status: 500})
  await expect(home.fetch({limit: 5})).rejects.toThrow('500')
})

test('a feed server that says nothing does not hold up the posts at hand', async () => {
  const {feed} = (await agent.call('app.zudi.feed.getTimeline', {limit: 3})).data
  answer('getTimeline', {status: 200, body: {feed}})
  // The answer is held back until letGo, so the page can come only because the home feed stops
  // waiting after 1.5 seconds.
  const discovering = sandbox.faults.hold('*getFeedSkeleton')
  const page = await new api.HomeFeedAPI({agent}).fetch({limit: 5})
  expect(uris(page.feed)).toEqual(uris(feed))
  discovering.letGo()
})

test('what a skeleton names wrongly costs its own place alone', async () => {
  const source = new api.MirvakFeedAPI({agent, feedUri: discover})
  const known = uris((await source.fetch({limit: 2})).feed)
  const places = [null, {post: 5}, ...known.map(post => ({post, feedContext: [1]})), 'at://']
  answer('getFeedSkeleton', {status: 200, body: {feed: places, cursor: {}}})
  const {feed, cursor} = await source.fetch({limit: 9})
  expect([uris(feed), cursor]).toEqual([known, undefined])
  // A text in place of the list spoils the whole answer, unlike a single bad place.
  answer('getFeedSkeleton', {status: 200, body: {feed: 'none'}})
  await expect(source.fetch({limit: 9})).rejects.toMatchObject({code: 'NETWORK_ERROR'})
})

test('topics, given posts and likes are read with the eyes of the reader', async () => {
  const {brahim, khadija} = sandbox.accounts
  const topic = {dids: [brahim.did], interest: 'weather', keywords: ['rain']}
  // The parameter hides the outer agent, so the same three sources can be built for each reader.
  // The address in rain is set further down, before the first call.
  const sourcesFor = (agent: Agent) => [
    new api.InterestFeedAPI({agent, ...topic}),
    new api.PostListFeedAPI({agent, feedParams: {uris: [rain]}}),
    new api.LikesFeedAPI({agent, feedParams: {actor: khadija.did}}),
  ]
  const [{post}] = (await new api.InterestFeedAPI({agent, ...topic}).fetch({limit: 1})).feed
  const rain = post.uri
  // No reader was named, so the account of the session has to be sent.
  expect(asked('getInterestFeedSkeleton').at(-1)?.body).toMatchObject({requesterDid: agent.did})
  const reader = new (await import('@/atproto/agent')).Agent({
    service: String(sandbox.settings.MIRVAK_SERVICE),
  })
  await reader.login({identifier: khadija.handle, password: khadija.password})
  // Puts the post among Khadija's likes, where the third source must find it.
  await reader.like(rain, post.cid)

  // The signed-in account has muted the author; a guest has no such mark.
  for (const [who, muted] of [
    [agent, true],
    [guest, undefined],
  ] as const) {
    for (const source of sourcesFor(who)) {
      const {feed} = await source.fetch({limit: 5})
      const found = feed.find(item => item.post.uri === rain)
      // The class name is compared along with the mark, so a failure shows which source it was.
      expect([source.constructor.name, found?.post.author.viewer?.muted]).toEqual([
        source.constructor.name,
        muted,
      ])
    }
  }
})

test('the likes and the posts of an account that the network refuses come from where it lives', async () => {
  const actor = sandbox.accounts.amina.did
  const refusal = {status: 400, body: {error: 'AccountSuspended', message: 'Gone'}}
  const [{post}] = (await new api.MirvakFeedAPI({agent, feedUri: discover}).fetch({limit: 1})).feed
  // Makes sure that the account has at least one like to be found.
  await agent.like(post.uri, post.cid)

  // One refusal each for the first page, the page with a cursor and the look at the newest like.
  answer('getActorLikes', {...refusal, times: 3})
  const likes = new api.LikesFeedAPI({agent, feedParams: {actor}})
  const page = await likes.fetch({limit: 5})
  expect(page.feed.length).toBeGreaterThan(0)
  expect(page.cursor).toBeUndefined()
  expect(await likes.fetch({cursor: 'next', limit: 5})).toEqual({feed: []})
  expect((await likes.peekLatest())?.post.uri).toBe(page.feed[0].post.uri)

  answer('getAuthorFeed', refusal)
  const posts = new api.AuthorFeedAPI({agent, feedParams: {actor, filter: 'posts_with_replies'}})
  const {feed} = await posts.fetch({limit: 5})
  // A repost gives the type of its reason here, so only a post of the account's own can satisfy
  // the check.
  expect(feed.map(({reason, post}) => reason?.$type ?? post.author.did)).toContain(actor)

  // A plain server error is no refusal, so it must come out and not lead to the substitute.
  answer('getActorLikes', {status: 500})
  await expect(likes.fetch({limit: 5})).rejects.toThrow()
})

test('a feed generator is asked in the reader’s languages, and cut to what was asked for', async () => {
  const feed = new api.CustomFeedAPI({agent, feedParams: {feed: discover}})
  const many = (await feed.fetch({limit: 10})).feed
  // The server sends up to ten posts though four are asked for; the surplus is cut and the cursor
  // kept.
  answer('getFeed', {status: 200, body: {feed: many, cursor: 'on'}})
  const page = await feed.fetch({limit: 4})
  expect([page.feed.length, page.cursor]).toEqual([4, 'on'])
  expect(asked('getFeed').at(-1)?.headers).toMatchObject({'accept-language': 'ar,fr'})
  expect(asked('getFeed').at(-1)?.headers).not.toHaveProperty('x-zudi-topics')
})

test('a guest gets a feed in any language when it has nothing in theirs', async () => {
  const feed = new api.CustomFeedAPI({agent: guest, feedParams: {feed: discover}})
  // The fault is bound to the public service, the one the guest asks.
  answer('getFeed', {status: 200, body: {feed: []}, service: 'publicAppView'})
  expect((await feed.fetch({limit: 4})).feed).toHaveLength(4)
  // The first request names the language, the second leaves it out.
  expect(
    asked('getFeed')
      .slice(-2)
      .map(({query}) => query.lang),
  ).toEqual(['ar', undefined])
  // Both tries fail, and the guest gets an empty page, not an error.
  answer('getFeed', {status: 502, times: 2})
  expect(await feed.fetch({limit: 4})).toEqual({feed: []})
})

test('suggestions go on from page to page, and rest for ten minutes after a failure', async () => {
  // Only the date is faked; real timers go on running for the requests.
  vi.useFakeTimers({toFake: ['Date'], now: Date.now()})
  const feed = new api.SuggestedFeedAPI({agent, feedUri: discover})
  const first = await feed.fetch({limit: 4})
  // The prefix shows that the page came from the suggestions and not from the feed generator.
  expect(first.cursor).toMatch(/^s:/)
  const second = await feed.fetch({cursor: first.cursor, limit: 4})
  expect(uris(second.feed)).not.toEqual(uris(first.feed))
  // The prefix is for the client alone, so the server must get its cursor without it.
  expect(asked('suggested').at(-1)?.body).toMatchObject({
    cursor: first.cursor?.slice(2),
    taste: ['pottery and bread'],
    langs: expect.arrayContaining(['ar', 'fr']),
  })

  // The status is 200, but the body reports a failure, which has to start the rest as well.
  answer('suggested', {status: 200, body: {success: false, error: {message: 'No'}}})
  const fallback = await feed.fetch({cursor: second.cursor, limit: 4})
  expect(fallback.feed).toHaveLength(4)
  expect(fallback.cursor).not.toMatch(/^s:/)
  expect(await count('suggested', () => feed.fetch({limit: 4}))).toBe(0)
  // One millisecond beyond the ten minutes, because the moment itself still belongs to the rest.
  vi.advanceTimersByTime(10 * 60_000 + 1)
  expect(await count('suggested', () => feed.fetch({limit: 4}))).toBe(1)
})

test('a change of account says nothing about the suggestions', async () => {
  // After the rest that the last test has left behind.
  vi.useFakeTimers({toFake: ['Date'], now: Date.now() + 30 * 60_000})
  const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
  const client = getMirvakApiClient()
  const did = client.getCurrentDid()!
  const token = client.getJwtToken()!
  const feed = new api.SuggestedFeedAPI({agent, feedUri: discover})
  // The delay keeps the request under way while the account is signed out below.
  answer('suggested', {delayMs: 100})
  const page = feed.fetch({limit: 4})
  client.clearAuth()
  await page
  client.setAuth(did, token)
  // One request shows that the cancelled one started no rest; during a rest the count would be 0.
  expect(await count('suggested', () => feed.fetch({limit: 4}))).toBe(1)
})

test('suggestions that never come make room for the feed generator', async () => {
  const suggesting = sandbox.faults.hold('*/suggested')
  // After the rests that the tests before have left behind.
  const now = Date.now() + 60 * 60_000
  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout', 'Date'], now})
  const page = new api.SuggestedFeedAPI({agent, feedUri: discover}).fetch({limit: 4})
  // Once the request has arrived, the time limit is running. Moving the clock earlier would miss
  // it.
  await suggesting.arrived
  // Ten seconds go past the six that the suggestions are given.
  vi.advanceTimersByTime(10_000)
  expect((await page).feed).toHaveLength(4)
})

test('an interest without posts ends; a skeleton that fails says why', async () => {
  const feed = new api.InterestFeedAPI({agent, dids: [], interest: 'food', keywords: ['bread']})
  expect((await feed.fetch({limit: 3})).feed.length).toBeGreaterThan(0)
  // The only place names a post that cannot be read, so the cursor 'more' has to go too. Both
  // fetch and peekLatest use up one answer.
  answer('getInterestFeedSkeleton', {
    status: 200,
    body: {feed: [{post: 'at://did:plc:gone/app.zudi.feed.post/1'}], cursor: 'more'},
    times: 2,
  })
  expect(await feed.fetch({limit: 3})).toEqual({feed: [], cursor: undefined})
  await expect(feed.peekLatest()).rejects.toThrow('Interest feed is empty')
  // A body that is no JSON still appears in the message, after the status.
  answer('getInterestFeedSkeleton', {status: 503, body: 'busy'})
  await expect(feed.fetch({limit: 3})).rejects.toThrow('Interest skeleton fetch failed: 503 busy')
})

test('a list of posts shows 25 at most, and a playlist its videos page by page', async () => {
  // One address more than a list of posts takes, so the cut to 25 shows.
  const {feed} = await new api.MirvakFeedAPI({agent, feedUri: discover}).fetch({limit: 26})
  const posts = new api.PostListFeedAPI({agent, feedParams: {uris: uris(feed)}})
  await expect(posts.peekLatest()).rejects.toThrow('Has not fetched yet')
  expect((await posts.fetch()).feed).toHaveLength(25)

  const playlist = new api.DramaFeedAPI({agent, did: sandbox.accounts.tarik.did})
  const first = await playlist.fetch({limit: 1})
  const second = await playlist.fetch({cursor: first.cursor, limit: 1})
  // Two different addresses prove that the second page goes on where the first stopped.
  expect(new Set(uris([...first.feed, ...second.feed])).size).toBe(2)

  // An id that matches no playlist gives an empty feed, not the whole account's.
  const other = new api.DramaFeedAPI({agent, did: sandbox.accounts.tarik.did, id: 'another'})
  expect((await other.fetch({limit: 1})).feed).toEqual([])
})
