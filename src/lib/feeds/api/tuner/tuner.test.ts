import {expect, test} from 'vitest'
import {FALLBACK_MARKER_POST} from '../fallback-marker'
import type {FeedItem} from '../types'
import {post, reply, repost, under} from './fixtures'
import {shouldDisplayReplyInFollowing} from './following'
import {FeedTuner, type TunerFn} from './tuner'

const ME = 'did:web:me.test'

/** What a tuner shows: for each slice the posts from the top down, such as "amina 1 > omar 1". */
function shown(tuner: FeedTuner, feed: FeedItem[], options?: {dryRun: boolean}) {
  return tuner
    .tune(feed, options)
    .map(({items}) => items.map(({record}) => record.text).join(' > '))
}

const tuned = (feed: FeedItem[], ...fns: TunerFn[]) => shown(new FeedTuner(fns), feed)

const root = post('amina', 1)
const answer = reply(post('omar', 1), root)

test('a post shows with the thread above it, as far as the feed tells of it', () => {
  const middle = under(post('omar', 1), root)
  const deep = reply(post('lea', 1), middle, root)
  const deeper = reply(post('lea', 2), under(post('omar', 9), post('sami', 1)), root)
  const cut = new FeedTuner([]).tune([deep, deeper])
  expect(cut.map(slice => slice.isIncompleteThread)).toEqual([false, true])
  expect(cut[0].items.map(({parentAuthor}) => parentAuthor?.handle)).toEqual([
    undefined,
    'amina.test',
    'omar.test',
  ])
  expect(tuned([repost(answer, 'sami')])).toEqual(['omar 1'])
})

test('a reply without its thread is an orphan, and tells why', () => {
  const gone = {$type: 'app.zudi.feed.defs#notFoundPost', uri: root.uri, notFound: true} as const
  const orphan: FeedItem = {post: answer.post, reply: {root: gone, parent: gone}}
  expect(tuned([orphan, {post: answer.post}, answer], FeedTuner.removeOrphans)).toEqual([
    'amina 1 > omar 1',
  ])
  const [slice] = new FeedTuner([]).tune([orphan])
  expect(slice.items[0]).toMatchObject({isParentNotFound: true, isParentBlocked: false})
})

test('a record that is no post is left out; the marker without a post stays', () => {
  const broken = post('amina', 2, {record: {text: 5 as never}})
  const slices = new FeedTuner([]).tune([{post: broken}, FALLBACK_MARKER_POST])
  expect(slices.map(({isFallbackMarker}) => isFallbackMarker)).toEqual([true])
})

test('what was shown is not shown again', () => {
  const tuner = new FeedTuner([])
  const second = post('amina', 2)
  expect(shown(tuner, [{post: root}, {post: root}])).toEqual(['amina 1'])
  expect(shown(tuner, [answer])).toEqual(['omar 1'])
  expect(shown(tuner, [answer, reply(second, root)])).toEqual(['amina 2'])
  // A reposted reply does not use up the reply itself.
  const other = reply(post('lea', 1), post('sami', 1))
  expect(shown(tuner, [repost(other, 'omar'), other])).toEqual(['lea 1', 'sami 1 > lea 1'])
})

test('a dry run remembers nothing', () => {
  const tuner = new FeedTuner([FeedTuner.dedupThreads])
  expect(shown(tuner, [answer], {dryRun: true})).toEqual(['amina 1 > omar 1'])
  expect([tuner.seenKeys.size, tuner.seenUris.size, tuner.seenRootUris.size]).toEqual([0, 0, 0])
  shown(tuner, [answer])
  expect(shown(tuner, [answer], {dryRun: true})).toEqual([])
})

test('each rule removes its own kind', () => {
  const quote = post('lea', 3, {
    embed: {
      $type: 'app.zudi.embed.record#view',
      record: {$type: 'app.zudi.embed.record#viewNotFound', uri: root.uri, notFound: true},
    },
  })
  const muted = post('lea', 4, {viewer: {threadMuted: true}})
  const selfThread = reply(post('lea', 6), post('lea', 5))
  const feed: FeedItem[] = [
    answer,
    selfThread,
    repost({post: post('sami', 1)}, 'lea'),
    {post: quote},
    {post: muted},
  ]
  const all = tuned(feed)
  const without = (fn: TunerFn) => {
    const left = tuned(feed, fn)
    return all.filter(text => !left.includes(text))
  }
  expect(without(FeedTuner.removeReplies)).toEqual(['amina 1 > omar 1'])
  expect(without(FeedTuner.removeReposts)).toEqual(['sami 1'])
  expect(without(FeedTuner.removeQuotePosts)).toEqual(['lea 3'])
  expect(without(FeedTuner.removeMutedThreads)).toEqual(['lea 4'])
})

test('a thread shows once in the timeline, and its reposts as often as they come', () => {
  const second = reply(post('lea', 1), root)
  const feed = [answer, second, repost(second, 'sami')]
  expect(tuned(feed, FeedTuner.dedupThreads)).toEqual(['amina 1 > omar 1', 'lea 1'])
})

test('a page without a post in the wanted languages shows whole', () => {
  const french = {post: post('lea', 1, {record: {langs: ['fr-CA']}})}
  const arabic = {post: post('omar', 1, {record: {langs: ['ar']}})}
  const page = (...languages: string[]) =>
    tuned([french, arabic], FeedTuner.preferredLangOnly(languages))
  expect(page('fr')).toEqual(['lea 1'])
  expect(page('en')).toEqual(['lea 1', 'omar 1'])
  expect(page()).toEqual(['lea 1', 'omar 1'])
})

test('replies in the timeline are those among people whom the reader knows', () => {
  const person = (name: string, followed = false) => post(name, 1, {followed}).author
  const friend = person('friend', true)
  const other = person('other', true)
  const stranger = person('a')
  const stranger2 = person('b')
  const me = person('me')
  const cases: [Parameters<typeof shouldDisplayReplyInFollowing>[0], boolean][] = [
    [{author: stranger, parentAuthor: me}, false],
    [{author: friend}, true],
    [{author: friend, parentAuthor: friend, rootAuthor: friend}, true],
    [{author: friend, parentAuthor: stranger, rootAuthor: me}, true],
    [{author: friend, parentAuthor: stranger, grandparentAuthor: other}, true],
    [{author: friend, parentAuthor: stranger, rootAuthor: stranger2}, false],
    [{author: friend, parentAuthor: stranger, rootAuthor: friend}, false],
  ]
  for (const [authors, expected] of cases) {
    expect(shouldDisplayReplyInFollowing(authors, ME)).toBe(expected)
  }
})
