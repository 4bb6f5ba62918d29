/*
 * Runs MergeFeedAPI against a pretend agent whose answers come from a table, and checks the mix,
 * the end of the timeline, repeated requests and slow feeds. Authors' first letters show where
 * each post came from, and the list of requests shows which feeds were asked again. Custom feeds
 * are shuffled, so the tests hide or sort whatever depends on their order. The last test takes
 * bundleAsync by itself.
 */
import {expect, test, vi} from 'vitest'
import type {Agent} from '@/atproto/agent'
import {MergeFeedAPI} from './merge'
import {bundleAsync} from './merge-source'
import {feedReader} from './reader'
import {post, reply} from './tuner/fixtures'
import {FeedTuner} from './tuner/tuner'
import type {FeedItem} from './types'

// The custom sources read the content languages for their request headers, so the slot is filled
// before any test runs.
feedReader.fill(() => ({
  contentLanguages: () => [],
  appLanguage: () => 'en',
  tasteTexts: () => [],
  publicAgent: () => ({}) as Agent,
}))

type Page = {feed: FeedItem[]; cursor?: string}

const items = (name: string, from: number, count: number, indexedAt = new Date().toISOString()) =>
  Array.from({length: count}, (_, i) => ({post: post(name, from + i, {indexedAt})}))

/** An agent that answers as a table says: "following" for the timeline, or a feed's record key. */
function agentOf(answers: Record<string, (cursor?: string) => Page | Promise<Page>>) {
  const asked: string[] = []
  const call = async (_id: string, {feed, cursor}: {feed?: string; cursor?: string}) => {
    // Timeline requests carry no feed address and so go by "following"; a custom feed goes by the
    // last part of its address.
    const name = feed?.split('/').at(-1) ?? 'following'
    // A request with a cursor is noted as "old 2", one without as "old", which tells a next page
    // from a fresh start.
    asked.push(cursor ? `${name} ${cursor}` : name)
    return {data: await answers[name](cursor)}
  }
  return {agent: {call} as unknown as Agent, asked}
}

const uriOf = (name: string) => `at://did:web:feeds.test/app.zudi.feed.generator/${name}`
const merge = (agent: Agent, names: string[], mergeFeedEnabled = true) =>
  new MergeFeedAPI({
    agent,
    feedParams: {mergeFeedEnabled, mergeFeedSources: names.map(uriOf)},
    feedTuners: [],
  })
const authors = (feed: FeedItem[]) => feed.map(({post}) => post.author.handle[0]).join('')

test('after 15 posts of the timeline, two in five come from custom feeds, with their names', async () => {
  const {agent} = agentOf({
    following: () => ({feed: items('timeline', 1, 60), cursor: '2'}),
    a: () => ({feed: items('a', 1, 10), cursor: '2'}),
    b: () => ({feed: items('b', 1, 10), cursor: '2'}),
  })
  const {feed, cursor} = await merge(agent, ['a', 'b']).fetch({limit: 25})
  // Steps 0 to 14 are the timeline's. From then on multiples of 4 or 5 go to custom feeds: 15, 16,
  // 20 and 24. Which of the two feeds comes first is chance, hence the x for both.
  expect(authors(feed).replace(/[ab]/g, 'x')).toBe('tttttttttttttttxxtttxtttx')
  // The cursor counts the steps taken, here one for each of the 25 posts.
  expect(cursor).toBe('25')
  const mixedIn = feed.find(({post}) => post.author.handle === 'a.test')
  expect(mixedIn?.__source).toEqual({
    $type: 'reasonFeedSource',
    uri: uriOf('a'),
    href: '/profile/did:web:feeds.test/feed/a',
  })
})

test('one custom feed alone is mixed in only when the timeline is over, of which nothing is lost', async () => {
  const {agent} = agentOf({
    following: cursor => (cursor ? {feed: []} : {feed: items('timeline', 1, 20), cursor: 'end'}),
    a: () => ({feed: items('a', 1, 10), cursor: '2'}),
  })
  const feed = merge(agent, ['a'])
  const first = await feed.fetch({limit: 16})
  expect(authors(first.feed)).toBe('t'.repeat(16))
  // Four timeline posts are left for a page of eight, so the timeline is asked again and comes
  // back empty. Those four go first, and the custom feed fills the other four places.
  const second = await feed.fetch({cursor: first.cursor, limit: 8})
  expect(authors(second.feed)).toBe('ttttaaaa')
})

test('a thread that the reader may have muted takes no post along that also comes by itself', async () => {
  const [wanted, own] = [post('lea', 1), post('noor', 1)]
  const {agent} = agentOf({
    following: () => ({feed: [reply(own, wanted), {post: wanted}], cursor: 'end'}),
  })
  const feedTuners = [FeedTuner.dedupThreads]
  const {feed} = await new MergeFeedAPI({agent, feedParams: {}, feedTuners}).fetch({limit: 5})
  // Noor's reply comes first, then lea's post by itself; both must come out even with dedupThreads
  // among the tuners.
  expect(authors(feed)).toBe('nl')
})

test('a custom feed that has ended is not begun again, one that failed is asked again', async () => {
  let fails = true
  const {agent, asked} = agentOf({
    following: () => ({feed: items('timeline', 1, 1), cursor: 'on'}),
    ended: () => ({feed: items('e', 1, 2)}),
    old: () => ({feed: items('o', 1, 5, '2020-01-01T00:00:00.000Z'), cursor: '2'}),
    weak: () => {
      if (!fails) return {feed: items('w', 1, 1), cursor: '2'}
      fails = false
      throw new Error('down')
    },
  })
  const feed = merge(agent, ['ended', 'old', 'weak'])
  // With three sources every second page refills none.
  for (const cursor of [undefined, '1', '2']) await feed.fetch({cursor, limit: 1})
  const custom = asked.filter(name => !name.startsWith('following')).sort()
  // The first and third pages ask the sources. By the third, "ended" has given no cursor and is
  // left alone, "old" goes on from its cursor although all its posts were too old, and "weak"
  // repeats its first request.
  expect(custom).toEqual(['ended', 'old', 'old 2', 'weak', 'weak'])
})

test('a slow custom feed does not hold up the page', async () => {
  vi.useFakeTimers()
  let arrive = (_page: Page) => {}
  const {agent} = agentOf({
    following: () => ({feed: []}),
    slow: () => new Promise(resolve => (arrive = resolve)),
  })
  // Mixing is off here, yet the custom feed is asked, because the timeline has run dry.
  const feed = merge(agent, ['slow'], false)
  const first = feed.fetch({limit: 5})
  // Exactly as long as a custom source is waited for, so the first page ends without the feed's
  // answer.
  await vi.advanceTimersByTimeAsync(500)
  expect((await first).feed).toEqual([])
  arrive({feed: items('s', 1, 5), cursor: '2'})
  // Lets the waiting promise callbacks run, so the late posts are queued before the next page.
  await vi.advanceTimersByTimeAsync(0)
  // The cursor must not be empty, or the sources would be rebuilt and the late posts lost with
  // them.
  expect((await feed.fetch({cursor: '1', limit: 5})).feed).toHaveLength(5)
  vi.useRealTimers()
})

test('calls that come together are one, and the next one starts anew', async () => {
  const run = vi.fn(async (n: number) => {
    if (n === 1) throw new Error('no')
    return n
  })
  const bundled = bundleAsync(run)
  // The second call joins the first and shares its failure; its own argument 2 is never run.
  const both = await Promise.allSettled([bundled(1), bundled(2)])
  expect(both.map(({status}) => status)).toEqual(['rejected', 'rejected'])
  expect(await bundled(3)).toBe(3)
})
