import {expect, test} from 'vitest'
import type {ConvoView} from '@/atproto/lexicon/chat'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {itemOf} from './inbox-items'
import {type ChatFilter, isUnder, mergeConversations, recentChats} from './merge'
import {sharedNames} from './namesakes'

const people = (...names: string[]) =>
  ['me', ...names].map(name => ({did: `did:plc:${name}`, handle: `${name}.test`}))

const at = (hour: number) => `2026-05-01T${String(hour).padStart(2, '0')}:00:00Z`

const convo = (name: string, hour: number, more: Partial<ConvoView> = {}): ConvoView => ({
  id: `at ${name}`,
  rev: String(hour),
  members: people(name),
  muted: false,
  status: 'accepted',
  unreadCount: 0,
  lastMessage: {
    $type: 'chat.zudi.convo.defs#messageView',
    id: 'm',
    rev: '1',
    text: '',
    sender: {did: `did:plc:${name}`},
    sentAt: at(hour),
  },
  ...more,
})

const own = (
  name: string,
  hour: number,
  more: Partial<MirvakConversation> = {},
): MirvakConversation => ({
  id: `own ${name}`,
  members: people(name).toReversed(),
  lastMessageAt: at(hour),
  ...more,
})

test('a person has one row, whichever services carry the talk', () => {
  const rows = mergeConversations(
    [
      convo('youssef', 3, {unreadCount: 2}),
      convo('youssef', 3, {unreadCount: 2}),
      convo('lea', 9),
      convo('hugo', 8, {status: 'request'}),
      convo('anas', 7, {status: 'request'}),
    ],
    [
      own('youssef', 5, {unreadCount: 1}),
      own('youssef', 4, {id: 'two', type: 'group'}),
      own('hugo', 1),
      own('anas', 6, {status: 'request'}),
      own('salma', 2, {isPinned: true}),
      own('old', 12, {isArchived: true}),
    ],
  )
  expect(rows.map(({key, unread, isOwnNewer}) => [key, unread, isOwnNewer])).toEqual([
    ['own-own salma', 0, true],
    ['at youssef', 2, true],
    ['own-own old', 0, true],
    ['at lea', 0, false],
    ['at hugo', 0, false],
    ['at anas', 0, false],
    ['group-two', 0, true],
    ['own-own hugo', 0, true],
  ])
  const under = (filter: ChatFilter) =>
    rows.filter(row => isUnder(filter, row)).map(({convo, own}) => convo?.id ?? own?.id)
  expect(under('all')).toEqual(['own salma', 'at youssef', 'at lea', 'two', 'own hugo'])
  expect(under('requests')).toEqual(['at hugo', 'at anas'])
  expect(under('archived')).toEqual(['own old'])
  expect(under('pinned')).toEqual(['own salma'])
  expect(under('groups')).toEqual(['two'])
})

test('the newest chats between two come first, whichever service has them', () => {
  const convos = [convo('lea', 5, {unreadCount: 1}), convo('hugo', 3)]
  const others = [
    own('salma', 7),
    own('youssef', 4, {isPinned: true}),
    own('hugo', 6),
    own('brahim', 8, {status: 'request'}),
    own('chess', 9, {type: 'group'}),
  ]
  expect(recentChats(convos, others).map(({key}) => key)).toEqual([
    'own-own salma',
    'at hugo',
    'at lea',
    'own-own youssef',
  ])
})

test('a chat that has not changed stays the same row when somebody writes in another', () => {
  const convos = [convo('lea', 3), convo('hugo', 2)]
  const [lea, hugo] = mergeConversations(convos, []).map(itemOf)
  const after = mergeConversations([convo('hugo', 9), convos[0]], []).map(itemOf)
  expect(after.map(({key}) => key)).toEqual([hugo.key, lea.key])
  expect(after[1]).toBe(lea)
  expect(after[0]).not.toBe(hugo)
})

test('a name is shared by several people, and not by two chats with one of them', () => {
  const sara = (name: string) => ({
    members: people(name).map(one => ({...one, displayName: 'Sara'})),
  })
  const request = convo('one', 1, {...sara('one'), status: 'request'})
  const chats = [own('one', 1, sara('one')), own('lea', 2)]
  const shared = (all: MirvakConversation[]) =>
    sharedNames(mergeConversations([request], all), 'did:plc:me')
  expect(shared(chats)).toEqual([])
  expect(shared([...chats, own('two', 3, sara('two'))])).toEqual(['sara'])
})
