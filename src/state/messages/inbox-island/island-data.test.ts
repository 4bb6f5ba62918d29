import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import type {ConvoView} from '@/atproto/lexicon/chat'
import type {Booking} from '@/lib/bookings/api/record'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {mergeConversations} from '@/lib/messages/merge'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {CONTEXT_ROOM, contextText, countsOf, fitting} from './chat-lines'
import {actorDidOf, isSocialNotification, textOf, threadOf} from './news'
import {bookingRows, bookingsOf, chatRow, orderRows, purchasesUnderWay, unreadChats} from './rows'

i18n.loadAndActivate({locale: 'en', messages: {}})

const me = {did: 'did:me', handle: 'me.test'}
const lea = {did: 'did:lea', handle: 'lea.test', displayName: 'Léa'}
const omar = {did: 'did:omar', handle: 'omar.test', displayName: 'Omar'}
const said = (text: string, sentAt: string) => ({text, sentAt, sender: lea})

const convo = (id: string, more = {}) =>
  ({id, members: [me, lea], unreadCount: 0, status: 'accepted', muted: false, ...more}) as ConvoView
const own = (id: string, more = {}) =>
  ({id, members: [lea, me], ...more}) as unknown as MirvakConversation

const photo = {embed: {type: 'image'}, sender: lea}

const rowsOf = (convos: ConvoView[], others: MirvakConversation[]) =>
  mergeConversations(convos, others).map(chat => chatRow(i18n, chat, me))

test('one person is one row, and a group of the same two is another', () => {
  const rows = rowsOf(
    [convo('c1', {lastMessage: said('Salam,\n  how are you?', '2026-03-01T10:00:00Z')})],
    [
      own('o1'),
      own('g1', {type: 'group', lastMessage: photo}),
      own('o2', {members: [me, omar], rizazadConvoId: 'c9'}),
    ],
  )
  const told = rows.map(({key, name, source, opensAs}) => [key, name, source, opensAs])
  expect(told).toEqual([
    ['c1', 'Léa', 'network', 'c1'],
    ['group-g1', 'Group', 'own', 'g1'],
    ['own-o2', 'Omar', 'own', 'c9'],
  ])
  const previews = rows.map(({preview}) => preview.replace(/[\u2068\u2069]/g, ''))
  expect(previews).toEqual(['Salam, how are you?', 'Léa: Photo', ''])
  // The conversation opens with them, before anybody's profile is there.
  expect(rows[2]?.members).toMatchObject([me, omar])
})

test('a request hides nobody; pinned rows come before unread ones', () => {
  const rows = rowsOf(
    [convo('asks', {status: 'request', unreadCount: 1})],
    [
      own('o1', {unreadCount: 2, lastMessageAt: '2026-03-01T10:00:00Z'}),
      own('o2', {members: [me, omar], isPinned: true}),
      own('o3', {members: [me, omar], type: 'group', unreadCount: 9, isMuted: true}),
    ],
  )
  expect(rows.map(({key}) => key).slice(0, 2)).toEqual(['own-o2', 'own-o1'])
  expect(unreadChats(rows).map(({key}) => key)).toEqual(['own-o1'])
})

test('what needs the seller stands first, whatever its time', () => {
  const order = (id: string, status: string, createdAt = '2026-03-02') =>
    ({id, status, createdAt}) as CommerceOrder
  const rows = orderRows(
    [order('old', 'paid', '2026-01-01'), order('done', 'delivered')],
    [
      order('mine', 'paid', '2026-03-03'),
      order('odd', 'shipped', 'soon'),
      order('meal', 'preparing', 'soon'),
    ],
  )
  expect(rows.map(({key}) => key)).toEqual([
    'sold-old',
    'bought-mine',
    'sold-done',
    'bought-odd',
    'bought-meal',
  ])
  expect(rows.filter(({needsYou}) => needsYou)).toHaveLength(1)
  expect(purchasesUnderWay(rows).map(({key}) => key)).toEqual([
    'bought-mine',
    'bought-odd',
    'bought-meal',
  ])

  const booking = (id: string, status: string, startsAt: string) =>
    ({id, status, startsAt}) as Booking
  const stay = {bookingUnit: 'night', dateFrom: '2026-03-05', dateTo: '2026-03-07'} as const
  const bookings = bookingRows(
    [
      booking('late', 'confirmed', '2026-03-05T15:00'),
      booking('ask', 'pending_confirmation', '2026-03-04T09:00'),
    ],
    [
      // A house has a day of its own, whatever hour it is there for whoever is far away.
      {...booking('house', 'confirmed', '2026-03-04T19:00'), ...stay},
      booking('early', 'confirmed', '2026-03-05T08:00'),
      booking('off', 'cancelled_seller', '2026-03-05T07:00'),
    ],
  )
  expect(bookings[0]?.key).toBe('with-ask')
  expect(bookingsOf(new Date(2026, 2, 5), bookings).map(({key}) => key)).toEqual([
    'by-early',
    'by-house',
    'with-late',
  ])
})

test('the social page leaves out what has a page of its own', () => {
  const types = ['stream_live', 'story_reply', 'job.cancelled', 'payment_failed', 'group_message']
  expect(types.filter(isSocialNotification)).toEqual(['stream_live', 'story_reply'])
  expect(actorDidOf({payload: {senderDid: 'lea', actorDid: 'did:lea'}})).toBe('did:lea')
  expect(actorDidOf({payload: {senderDid: 7}})).toBeNull()
  expect([textOf({text: ' a \n b '}), textOf({text: 7}), textOf(null)]).toEqual(['a b', '', ''])
  expect(threadOf('at://did:plc:lea/app.zudi.feed.post/3k')).toEqual({
    screen: 'PostThread',
    params: {name: 'did:plc:lea', rkey: '3k'},
  })
  expect([threadOf(undefined), threadOf('https://x.test/1')]).toEqual([null, null])
})

test.each([
  [12, 12, [10, 12]],
  [30, 20, [10, 20]],
  [40, 30, [10, 25, 30]],
  [12, 6, [6]],
  [12, 10, [10]],
  [0, 0, []],
])('of %i lines of which %i fit, %j can be given', (lines, fits, counts) => {
  expect(countsOf(lines, fits)).toEqual(counts)
})

test('as many of the latest lines go along as there is room for', () => {
  const lines = Array.from({length: 50}, (_, at) => ({
    who: 'Léa',
    text: `${at} ${'a'.repeat(290)}`,
  }))
  const fits = fitting('Léa', lines)
  expect(fits).toBeGreaterThan(9)
  expect(contextText('Léa', lines.slice(-fits)).length).toBeLessThanOrEqual(CONTEXT_ROOM)
  expect(contextText('Léa', lines.slice(-fits - 1)).length).toBeGreaterThan(CONTEXT_ROOM)
})
