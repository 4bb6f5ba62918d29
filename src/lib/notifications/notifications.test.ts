/*
 * Tests the notification list from single notifications to the finished feed: folding into rows,
 * leaving a row after a mute, links, filtering, day headings and the merging of paged lists. told
 * builds most of the notifications, and the tables override single fields of them. The mute test
 * fills a set step by step, so its expectations depend on their order.
 */
import {expect, test} from 'vitest'
import type {Notification} from '@/atproto/lexicon/notification'
import {mockLabel, mockNotification, mockProfile} from '@/atproto/moderation/mock'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {dayKeyOf, EMPTY, makeMirvakFeedItem, withDaySections} from './days'
import {groupNotifications, shouldFilterNotif, withoutUnwanted} from './group'
import {mergeSources} from './merge'
import {linkOf, postsOf, readPosts} from './row-link'

const HOUR = 3600_000
const START = Date.parse('2026-01-10T12:00:00Z')
const POST = 'at://did:plc:me/app.zudi.feed.post/one'
const FEED = 'at://did:plc:me/app.zudi.feed.generator/hands'

/**
 * A viewer with `following` set makes the author a friend, who gets a row of their own and is
 * spared the label filter.
 */
const friend = {following: 'at://did:plc:me/app.zudi.graph.follow/x'}

/**
 * The record's kind follows from the start of the reason; whatever is neither a like nor a repost
 * gets a post record and no reasonSubject. `hoursAgo` dates the notification back from START and
 * also ends its uri, so two by the same person at different hours stay distinct. Overrides are
 * spread last and win.
 */
function told(by: string, reason: string, hoursAgo = 0, more: Partial<Notification> = {}) {
  const kind = reason.startsWith('repost') ? 'repost' : reason.startsWith('like') ? 'like' : 'post'
  return mockNotification({
    author: mockProfile({handle: `${by}.test`}),
    reason,
    uri: `at://did:web:${by}.test/app.zudi.feed.${kind}/${hoursAgo}`,
    reasonSubject: kind === 'post' ? undefined : POST,
    record: {$type: `app.zudi.feed.${kind}`, text: 'hi', subject: {uri: POST}},
    indexedAt: new Date(START - hoursAgo * HOUR).toISOString(),
    ...more,
  } as never)
}

/** Each row as the number of its notifications. */
const rowsOf = (...notifications: Notification[]) =>
  groupNotifications(notifications).map(({additional = []}) => 1 + additional.length)

const followOf = (by: string, viewer = {}) =>
  told(by, 'follow', 0, {author: mockProfile({handle: `${by}.test`, viewer}) as never})

// The numbers are the sizes of the rows. The gap must stay below 172,800,000 ms, so 47 hours fold
// and exactly 48 don't. Rows needn't be neighbours: the third notification of the last case passes
// over the repost and joins the first like, which gives 2 and 1.
test.each<[string, Notification[], number[]]>([
  ['likes of one post, 47 hours apart', [told('a', 'like'), told('b', 'like', 47)], [2]],
  ['the same, 48 hours apart', [told('a', 'like'), told('b', 'like', 48)], [1, 1]],
  ['who follows again', [told('a', 'follow'), told('a', 'follow', 1)], [1, 1]],
  ['three who follow', [followOf('a'), followOf('b'), followOf('c')], [3]],
  ['a friend between them', [followOf('a', friend), followOf('b'), followOf('c')], [1, 2]],
  ['new posts of one', [told('a', 'subscribed-post'), told('a', 'subscribed-post', 1)], [2]],
  ['words', [told('a', 'reply'), told('b', 'reply'), told('c', 'quote')], [1, 1, 1]],
  ['likes and reposts', [told('a', 'like'), told('b', 'repost'), told('c', 'like')], [2, 1]],
])('folds %s', (_, notifications, rows) => expect(rowsOf(...notifications)).toEqual(rows))

test('who is muted meanwhile leaves the row, and the last one takes it along', () => {
  const standing = {
    // `gone` is declared further down, which works because this function reads it only when it is
    // called, after the set exists. Later additions to the set thus take effect without new
    // options.
    currentProfile: (profile: {did: string}) => ({
      ...profile,
      viewer: {muted: gone.has(profile.did)},
    }),
  }
  const opts = {prefs: {labels: {}, labelers: []}, standing} as unknown as ModerationOpts
  const gone = new Set<string>()
  const [row] = groupNotifications([told('a', 'like'), told('b', 'like'), told('c', 'like')])
  const left = () => {
    // withoutUnwanted leaves `row` itself unchanged, so each call starts again from all three
    // people.
    const item = withoutUnwanted(row, opts)
    return item && [item.notification, ...(item.additional ?? [])].map(({author}) => author.handle)
  }
  expect(left()).toEqual(['a.test', 'b.test', 'c.test'])
  gone.add('did:web:a.test')
  expect(left()).toEqual(['b.test', 'c.test'])
  gone.add('did:web:b.test').add('did:web:c.test')
  expect(left()).toBeUndefined()
})

const pack = 'at://did:plc:me/app.zudi.graph.starterpack/three'

// After the reason come the overrides, the expected type and the expected link. A like with an
// empty record keeps its type but has no subject, so it links nowhere. A new post whose uri is of
// another collection leads to its author's profile instead.
test.each<[string, Partial<Notification>, string, string]>([
  ['like', {}, 'post-like', '/profile/did:plc:me/post/one'],
  ['like', {record: {}}, 'post-like', ''],
  ['like', {reasonSubject: FEED}, 'feedgen-like', '/profile/did:plc:me/feed/hands'],
  ['reply', {}, 'reply', '/profile/did:web:a.test/post/0'],
  ['subscribed-post', {}, 'subscribed-post', '/profile/did:web:a.test/post/0'],
  ['subscribed-post', {uri: 'at://did:web:a.test/x.y/1'}, 'subscribed-post', '/profile/a.test'],
  [
    'starterpack-joined',
    {reasonSubject: pack},
    'starterpack-joined',
    '/starter-pack/did:plc:me/three',
  ],
  ['starterpack-joined', {}, 'starterpack-joined', '/profile/a.test'],
  ['verified', {}, 'verified', '/profile/a.test'],
  ['waved', {}, 'unknown', ''],
])('a notification with the reason %s %j opens its page', (reason, more, type, link) => {
  const [row] = groupNotifications([told('a', reason, 0, more)])
  expect([row.type, linkOf(row)]).toEqual([type, link])
})

test('the list of new posts reads what a row gives it, and nothing else', () => {
  // All 30 lie within 29 hours of the first, so they fold into one row although they have one
  // author. The expectation below keeps the first 25.
  const many = Array.from({length: 30}, (_, hour) => told('a', 'subscribed-post', hour))
  const [row] = groupNotifications(many)
  expect(readPosts(postsOf(row))).toEqual(many.slice(0, 25).map(({uri}) => uri))
  expect(readPosts(' at://a/b/c , x, at://d/e/f ')).toEqual(['at://a/b/c', 'at://d/e/f'])
  // A lone % is no valid escape, and decodeURIComponent throws on it; the text has to come through
  // as it is.
  expect(readPosts('at://a/b/100%')).toEqual(['at://a/b/100%'])
  expect(readPosts()).toEqual([])
})

const mutedWord = {id: '1', value: 'rain', targets: ['content'], actorTarget: 'all'}
const options = {
  userDid: 'did:plc:me',
  labelDefs: {},
  prefs: {
    mutedWords: [mutedWord],
    hiddenPosts: [],
    labelers: [{did: 'did:plc:samplelabeler', labels: {}}],
    labels: {porn: 'hide'},
    adultContentEnabled: true,
  },
} as unknown as ModerationOpts

const by = (viewer: object, val?: string) => {
  const uri = 'did:web:a.test'
  const labels = val ? [mockLabel({val, uri})] : []
  return {author: mockProfile({handle: 'a.test', did: uri, viewer, labels}) as never}
}
const rainy = {record: {$type: 'app.zudi.feed.post', text: 'More rain', createdAt: ''}}

// Three orders are held here. A takedown hides even without options and even for a friend; a muted
// word in a new post is looked for before friends are let through; and only then does friendship
// spare someone the label filter.
test.each<[string, string, Partial<Notification>, ModerationOpts | undefined, boolean]>([
  ['a taken down account, whatever is known', 'like', by(friend, '!takedown'), undefined, true],
  ['anybody, while nothing is known', 'like', by({}, 'porn'), undefined, false],
  ['a label that hides', 'like', by({}, 'porn'), options, true],
  ['the same on a friend', 'like', by(friend, 'porn'), options, false],
  [
    'a muted word in a friend’s new post',
    'subscribed-post',
    {...by(friend), ...rainy},
    options,
    true,
  ],
  ['a muted word in an answer', 'reply', {...by(friend), ...rainy}, options, false],
])('hides or shows %s', (_, reason, more, opts, hidden) =>
  expect(shouldFilterNotif(told('a', reason, 0, more), opts)).toBe(hidden),
)

const at = (time: number) => new Date(time).toISOString()

// Times without an offset are read as local, like the midnight they are compared with. On the
// third of January, 13:00 is an hour short of seven days back and 12:00 is exactly seven, which is
// too old for "week". A time still to come counts as today.
test.each([
  ['2026-01-10T00:00:01', 'today'],
  ['2026-01-11T09:00:00', 'today'],
  ['2026-01-09T23:59:59', 'week'],
  ['2026-01-03T13:00:00', 'week'],
  ['2026-01-03T12:00:00', 'earlier'],
  ['yesterday', 'earlier'],
  [undefined, 'earlier'],
])('%s is of the day "%s"', (time, day) =>
  expect(dayKeyOf(time, new Date('2026-01-10T12:00:00'))).toBe(day),
)

const own = (id: string, time: number) =>
  makeMirvakFeedItem({id, type: 'order.created', createdAt: at(time), readAt: null})

test('both kinds of rows stand under the headings of their days', () => {
  // withDaySections gets no `now` below and uses the real clock, so the rows are dated from it and
  // not from START.
  const now = Date.now()
  const [like] = groupNotifications([told('a', 'like', 0, {indexedAt: at(now)})])
  const rows = withDaySections([like, own('1', now), own('2', now - 30 * 24 * HOUR)])
  expect(rows.map(({_reactKey}) => _reactKey)).toEqual([
    '__section-today',
    like._reactKey,
    'mirvak:1',
    '__section-earlier',
    'mirvak:2',
  ])
  expect(withDaySections([EMPTY])).toEqual([EMPTY])
})

// Each source is a list of hours and whether it has a further page; the last value is the index of
// the source to load. In the second case 9 and 8 are taken, then the first list is used up with
// more to come. The 7 has to wait, since that page might begin with something newer.
test.each<[string, [number[], boolean][], number[], number | undefined]>([
  [
    'whole lists',
    [
      [[9, 5], false],
      [[7, 1], false],
    ],
    [9, 7, 5, 1],
    undefined,
  ],
  [
    'a list that has run out first',
    [
      [[9, 8], true],
      [[7, 1], false],
    ],
    [9, 8],
    0,
  ],
  [
    'a list that lasts longer',
    [
      [[9, 2], true],
      [[7, 5], true],
    ],
    [9, 7, 5],
    1,
  ],
  [
    'a page of which nothing is shown',
    [
      [[], true],
      [[7], false],
    ],
    [],
    0,
  ],
  [
    'a time that can’t be read',
    [
      [[9, Number.NaN, 4], false],
      [[7], false],
    ],
    [9, Number.NaN, 7, 4],
    undefined,
  ],
])('joins %s, as far as nothing newer can come', (_, sources, rows, behind) => {
  // Hours are added to START here, so a larger number is newer. NaN becomes a text that can't be
  // parsed; that row takes over the 9 before it and so stays ahead of the 7.
  const timeOf = (hour: number) => (Number.isNaN(hour) ? '?' : at(START + hour * HOUR))
  const merged = mergeSources(
    sources.map(([rows, hasMore]) => ({rows, hasMore})),
    timeOf,
  )
  expect(merged).toEqual({rows, behind})
})
