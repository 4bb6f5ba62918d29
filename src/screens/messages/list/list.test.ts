import {expect, test, vi} from 'vitest'
import {toZudiAppUrl} from '@/lib/links/urls'
import type {ConvoItem} from '@/lib/messages/items'
import {findUnread} from '@/lib/messages/unread-rows'
import {MirvakConvoStatus} from '@/lib/messages/view'
import {ConvoStatus, type NetworkConvoState} from '@/state/messages/network/state'
import {followGrowth, type Growth, isAtBottom, isFarFromEnd, isPillDone} from './follow'
import {getFooterState} from './footer-state'
import {composeMessage} from './send'

/**
 * One message of 60 units has come while the reader is at the end. Each case below overrides only
 * what it is about.
 */
const resting: Growth = {
  height: 2060,
  heightBefore: 2000,
  count: 31,
  countBefore: 30,
  layoutHeight: 700,
  isAtBottom: true,
  isSending: false,
  stopsShort: false,
  hasScrolled: true,
  isRevealed: true,
}

// With a room of 700, a burst needs more than 650 units of growth and more than one message. 2651
// - 2000 is 651 with ten new ones, so the view stops at 2000 - 65 = 1935; the same growth from a
// single message goes to the end at 2651. A height of 50 or less counts as empty.
test.each<[string, Partial<Growth>, ReturnType<typeof followGrowth>]>([
  ['a new message at the end', {}, {offset: 2060, animated: true, showsPill: false}],
  ['one while somebody reads further up', {isAtBottom: false}, undefined],
  [
    'one’s own, from wherever one is',
    {isAtBottom: false, isSending: true},
    {offset: 2060, animated: true, showsPill: false},
  ],
  [
    'the first rows, without a visible move',
    {isRevealed: false, hasScrolled: false, heightBefore: 0, countBefore: 0},
    {offset: 2060, animated: false, showsPill: false},
  ],
  ['what gets shorter', {height: 1990}, {offset: 1990, animated: false, showsPill: false}],
  [
    'more than a screen of what was missed',
    {stopsShort: true, height: 2651, count: 40},
    {offset: 1935, animated: true, showsPill: true},
  ],
  [
    'one long message that was missed',
    {stopsShort: true, height: 2651},
    {offset: 2651, animated: true, showsPill: false},
  ],
  ['an empty list', {height: 50}, undefined],
])('the list follows %s', (_, change, expected) => {
  expect(followGrowth({...resting, ...change})).toEqual(expected)
})

test('the end is near within 100 units, and far beyond a screen', () => {
  // Gives a position with so many units left below the screen: 90 means offset 1210, and 1210 +
  // 700 is 1910, past the limit of 1900.
  const above = (rest: number) => ({
    offset: 2000 - 700 - rest,
    contentHeight: 2000,
    layoutHeight: 700,
  })
  expect([90, 150].map(rest => isAtBottom(above(rest)))).toEqual([true, false])
  // The comparison is strict: exactly one screen below is not far yet.
  expect([700, 701].map(rest => isFarFromEnd(above(rest)))).toEqual([false, true])
  // Started at 800, the pill goes only beyond 1000. A rest of 500 is offset 800 and keeps it; 299
  // is offset 1001 and ends it.
  expect([500, 299].map(rest => isPillDone(above(rest), 800))).toEqual([false, true])
})

/**
 * What is in `more` is laid over the message, not over the item around it.
 */
const item = (did: string, key: string, more: object = {}) =>
  ({type: 'message', key, message: {id: key, sender: {did}, text: '', ...more}}) as ConvoItem

test('the divider stands above the first message of the others that was not read', () => {
  const event = {_mirvak: {originalEmbed: {type: 'system'}}}
  const items = [
    item('b', '1'),
    item('b', '2'),
    item('a', '3'),
    item('b', '4', event),
    item('b', '5'),
  ]
  // Counting runs from the newest back and passes over the reader's own '3' and the system message
  // '4', so two unread lead to '2'. A count larger than the list ends at the oldest.
  expect([0, 1, 2, 9].map(unread => findUnread(items, unread, 'a'))).toEqual([
    undefined,
    '5',
    '2',
    '1',
  ])
})

const network = (status: ConvoStatus, asks: 'request' | 'accepted') =>
  ({
    status,
    items: [],
    isFetchingHistory: false,
    convo: {status: asks},
  }) as unknown as NetworkConvoState
const own = (status: MirvakConvoStatus, asks: 'request' | 'accepted') => ({
  status,
  convo: {status: asks} as never,
})

// Where an own conversation is given, it decides alone: its request shows though the network says
// accepted, and while it still opens the network's request is not used instead.
test.each([
  [
    'an empty conversation',
    0,
    false,
    network(ConvoStatus.Ready, 'accepted'),
    undefined,
    'new-chat',
  ],
  [
    'its first page on the way',
    0,
    true,
    network(ConvoStatus.Ready, 'accepted'),
    undefined,
    'loading',
  ],
  ['a request', 1, false, network(ConvoStatus.Ready, 'request'), undefined, 'request'],
  [
    'an own request',
    1,
    false,
    network(ConvoStatus.Ready, 'accepted'),
    own(MirvakConvoStatus.Ready, 'request'),
    'request',
  ],
  [
    'an own conversation that still opens',
    1,
    false,
    network(ConvoStatus.Ready, 'request'),
    own(MirvakConvoStatus.Initializing, 'request'),
    'standard',
  ],
] as const)('%s shows its foot', (_, count, isFetchingHistory, convo, mirvak, expected) => {
  const items = Array.from({length: count}, () => item('a', '1'))
  expect(getFooterState(convo, {items, isFetchingHistory}, mirvak, false)).toBe(expected)
  if (expected === 'request') {
    // Accepting takes effect at once, while the conversation's status still says request.
    expect(getFooterState(convo, {items, isFetchingHistory}, mirvak, true)).toBe('standard')
  }
})

const post = {uri: 'at://did:plc:a/app.zudi.feed.post/3abc', cid: 'cid'}
/**
 * The resolver gives the same answer for any handle, so mentions never reach the network.
 */
const helpers = {
  getPost: vi.fn(async () => post),
  resolver: {resolveHandle: async () => ({data: {did: 'did:plc:b'}})},
}
const link = toZudiAppUrl('/profile/did:plc:a/post/3abc')
const quote = {$type: 'app.zudi.embed.record', record: post}

// Link positions are counted in UTF-8 bytes. Arabic letters take two bytes each, so the third case
// fails if the link's end is compared with the string's length. In the first, the trailing space
// is trimmed before links are looked for, or the link would not be last.
test.each([
  ['its link at the end', `Look ${link} \n`, 'Look'],
  ['its link at the start', `${link} is good`, 'is good'],
  ['Arabic before its link', `انظر إلى هذا ${link}`, 'انظر إلى هذا'],
])('a post is quoted without %s', async (_, text, expected) => {
  const message = await composeMessage({text, embedUri: post.uri, backend: 'network'}, helpers)
  expect(message).toMatchObject({text: expected, embed: quote})
})

test('a link in the middle stays, short on the network’s chat and whole on the own one', async () => {
  const text = `See ${link} there`
  const written = {text, embedUri: post.uri}
  const theirs = await composeMessage({...written, backend: 'network'}, helpers)
  expect(theirs?.text).toMatch(/^See \S+ there$/)
  expect(theirs?.text.length).toBeLessThan(text.length)
  // The own chat returns before links are shortened, so its text comes out as it was typed.
  const ours = await composeMessage({...written, backend: 'own'}, helpers)
  expect(ours).toEqual({backend: 'own', text, embed: {type: 'link', data: {url: post.uri}}})
})

test('words go out without a post that can’t be loaded, and alone it sends nothing', async () => {
  const broken = {...helpers, getPost: () => Promise.reject(new Error('gone'))}
  const written = {embedUri: post.uri, backend: 'network'} as const
  // The failed load is caught and logged, and composing goes on with no post.
  const message = await composeMessage({...written, text: 'Look  \n'}, broken)
  expect(message).toEqual({backend: 'network', text: 'Look'})
  expect(await composeMessage({...written, text: ' '}, broken)).toBeUndefined()
  // The own chat needs its address alone, but takes no other.
  const own = {...written, backend: 'own'} as const
  // The own chat never calls `getPost`, so the rejecting helper makes no difference here.
  const embed = {type: 'link', data: {url: post.uri}}
  expect(await composeMessage({...own, text: ''}, broken)).toMatchObject({embed})
  // No post is found in this address, and with empty text nothing is left to send.
  const other = {...own, embedUri: 'https://elsewhere.test/1'}
  expect(await composeMessage({...other, text: ''}, broken)).toBeUndefined()
})
