import {expect, test, vi} from 'vitest'
import type {ConvoView} from '@/atproto/lexicon/chat'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {mergeConversations} from '@/lib/messages/merge'
import {closeHomeCamera, homeCameraAt, isHomeCameraOpen, openHomeCamera} from './camera'
import {soonestOf} from './soon'
import {waitingOf} from './waiting-chats'

const convo = (id: string, sentAt: string, more: Partial<ConvoView> = {}): ConvoView => ({
  id,
  rev: '1',
  muted: false,
  unreadCount: 1,
  members: [
    {did: 'did:plc:me', handle: 'me.test'},
    {did: `did:plc:${id}`, handle: `${id}.test`, displayName: id === 'omar' ? ' Omar ' : ''},
  ],
  lastMessage: {
    $type: 'chat.zudi.convo.defs#messageView',
    id: 'm',
    rev: '1',
    text: `from ${id}`,
    sender: {did: `did:plc:${id}`},
    sentAt,
  },
  ...more,
})

test('what waits are the unread conversations, and the newest of them speaks', () => {
  const convos = [
    convo('lea', '2025-01-01'),
    convo('omar', '2025-01-03'),
    convo('read', '2025-01-09', {unreadCount: 0}),
    convo('muted', '2025-01-09', {muted: true}),
    convo('gone', '2025-01-09', {members: [{did: 'did:plc:gone', handle: 'missing.invalid'}]}),
    convo('blocked', '2025-01-09', {
      members: [{did: 'did:plc:x', handle: 'x.test', viewer: {blocking: 'at://x'}}],
    }),
  ]
  const waiting = (some: ConvoView[], own: MirvakConversation[] = [], isSeller = false) =>
    waitingOf(mergeConversations(some, own), 'did:plc:me', isSeller)
  expect(waiting(convos)).toEqual({
    total: 2,
    newest: {convoId: 'omar', who: 'Omar', words: 'from omar', avatar: undefined},
  })
  expect(waiting(convos.slice(0, 1)).newest?.who).toBe('lea.test')
  expect(waiting(convos.slice(2))).toEqual({total: 0, newest: null})

  const [{members}] = convos.slice(1)
  const own = (id: string, more: Partial<MirvakConversation>): MirvakConversation => ({
    id,
    members,
    unreadCount: 3,
    lastMessageAt: '2025-01-05',
    ...more,
  })
  const others = [
    own('twin', {}),
    own('group', {type: 'group', name: 'Kiln', lastMessageAt: '2025-01-06'}),
    own('quiet', {type: 'group', isMuted: true}),
    own('asks', {members: [{did: 'did:plc:tarik', handle: 'tarik.test'}], status: 'request'}),
  ]
  expect(waiting(convos, others)).toMatchObject({total: 3, newest: {convoId: 'group', who: 'Kiln'}})

  // Customers write for the first time: their sellers hear of it.
  const [, , , asks] = others
  const requests = [
    convo('tarik', '2025-01-09', {status: 'request'}),
    convo('told', '2025-01-09', {status: 'request', unreadCount: 0}),
  ]
  expect(waiting(requests, [asks], true)).toEqual({total: 2, newest: null})
  expect(waiting([...convos, ...requests], others, true)).toMatchObject({
    total: 5,
    newest: {convoId: 'group'},
  })
})

test('a booking counts as soon for the two hours before it', () => {
  const at = (id: string, startsAt: string) => ({id, startsAt})
  const now = Date.parse('2025-01-01T18:00:00Z')
  const bookings = [
    at('past', '2025-01-01T17:59:00Z'),
    at('later', '2025-01-01T20:01:00Z'),
    at('second', '2025-01-01T20:00:00Z'),
    at('first', '2025-01-01T19:00:00Z'),
  ]
  expect(soonestOf(bookings, now)?.id).toBe('first')
  expect(soonestOf(bookings.slice(0, 2), now)).toBeUndefined()
})

test('a camera that is pulled part-way in goes where it is told, open or not', async () => {
  homeCameraAt.set(0.4)
  closeHomeCamera()
  await vi.waitFor(() => expect(homeCameraAt.get()).toBe(0))
  openHomeCamera()
  expect([isHomeCameraOpen(), homeCameraAt.get()]).toEqual([true, 0])
  openHomeCamera()
  await vi.waitFor(() => expect(homeCameraAt.get()).toBe(1))
})
