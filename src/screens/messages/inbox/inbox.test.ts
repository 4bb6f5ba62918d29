import {setupI18n} from '@lingui/core'
import {expect, test} from 'vitest'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {WEB_HOST} from '@/lib/links/hosts'
import type {MirvakConversation, WireMessage} from '@/lib/messages/api/types'
import {chatMatches, itemOf, withinPages} from '@/lib/messages/inbox-items'
import {mergeConversations} from '@/lib/messages/merge'
import {chatPreview} from '@/lib/messages/preview'
import {hasUnread} from '@/lib/messages/unread-requests'
import {isolated} from '@/lib/strings/text'
import {filterIn} from './filters'

const i18n = setupI18n({locale: 'en', messages: {en: {}}})
const ME = 'did:plc:me'
const me = {did: ME, handle: 'amina.test', displayName: 'Amina'}
const lea = {did: 'did:plc:lea', handle: 'lea.test', displayName: 'Léa Martin'}
const bare = {did: 'did:plc:tom', handle: 'tom.test'}

const group = (lastMessage?: Partial<WireMessage> & {sentAt?: string}, more = {}) =>
  ({
    id: 'g',
    type: 'group',
    name: 'Kiln',
    members: [me, lea, bare],
    lastMessage: lastMessage && {sender: {did: lea.did}, createdAt: 'made', ...lastMessage},
    lastMessageAt: 'last',
    ...more,
  }) as MirvakConversation

test('the list opens under the filter that it was asked for, if there is one', () => {
  const asked = [{filter: 'requests'}, {filter: 'toString'}, {}, undefined]
  expect(asked.map(filterIn)).toEqual(['requests', 'all', 'all', 'all'])
})

const reader = {did: ME, isBlocked: (did: string) => did === 'blocked'}
const event = (data: unknown, did = ME) => ({embed: {type: 'system', data}, sender: {did}})

test.each([
  [undefined, 'No messages yet', undefined],
  [{text: 'Hello', sentAt: 'sent'}, 'Léa Martin: Hello', 'sent'],
  [{text: 'Hello', sender: {did: ME}}, 'You: Hello', 'made'],
  [{text: 'Hello', sender: {did: bare.did}}, 'tom.test: Hello', 'made'],
  [{text: 'Hello', sender: {did: 'gone'}, createdAt: undefined}, 'Somebody: Hello', 'last'],
  [{text: 'Hello', sender: {did: 'blocked'}}, 'From somebody you blocked', 'made'],
  [event({action: 'member_left'}, 'blocked'), 'Somebody left the group', 'made'],
  [{embed: {type: 'image'}, sender: {did: ME}}, 'You: Photo', 'made'],
  [{embed: {type: 'poll'}}, 'Léa Martin: Attachment', 'made'],
  [{embed: {type: 'none'}}, 'No messages yet', 'made'],
  [event({action: 'members_added'}), 'Somebody joined the group', 'made'],
  [event('{"action":"member_left"}'), 'Somebody left the group', 'made'],
  [event('{broken'), 'The group has changed', 'made'],
  [event(null), 'The group has changed', 'made'],
])('a group’s row for %o', (last, text, at) => {
  const shown = chatPreview(i18n, {own: group(last as Partial<WireMessage>)}, reader)
  expect({...shown, text: shown.text.replace(/[\u2068\u2069]/g, '')}).toEqual({text, at})
})

const convo = (id: string, sentAt: string, more: Partial<ConvoView> = {}): ConvoView => ({
  id,
  rev: '1',
  members: [me, lea],
  muted: false,
  unreadCount: 0,
  status: 'accepted',
  lastMessage: {
    $type: 'chat.zudi.convo.defs#messageView',
    id: 'm',
    rev: '1',
    text: 'On the network',
    sender: {did: lea.did},
    sentAt,
  },
  ...more,
})

test('between two the newer of both services’ messages shows, without the other’s name', () => {
  const own = group({text: 'On Mirvak', sender: {did: ME}}, {type: 'direct'})
  const of = (isOwnNewer: boolean) =>
    chatPreview(i18n, {convo: convo('c', 't'), own, isOwnNewer}, reader)
  expect(of(true).text).toBe(`You: ${isolated('On Mirvak')}`)
  expect(of(false)).toEqual({text: 'On the network', at: 't'})
})

test('an invite is read in its words, not by its address', () => {
  const text = `Come and play!\nhttps://${WEB_HOST}/games/room/ab12`
  expect(chatPreview(i18n, {own: group({text, sender: {did: ME}})}, reader).text).toBe(
    `You: ${isolated('Come and play!')}`,
  )
})

test.each([
  ['  LÉA ', true],
  ['kiln', true],
  ['tom.', true],
  ['amina', false],
  ['   ', false],
  ['undefined', false],
])('a search for “%s” in a group', (query, isFound) => {
  const item = {type: 'GROUP_CONVERSATION', mirvakConvo: group()}
  expect(chatMatches(item, query, ME)).toBe(isFound)
})

test('only chats are found by a name', () => {
  const conversation = convo('c', 't')
  expect(
    chatMatches({type: 'CONVERSATION', conversation} as object as {type: string}, 'martin', ME),
  ).toBe(true)
  expect(chatMatches({type: 'NAV_LINK', key: 'orders'} as {type: string}, 'orders', ME)).toBe(false)
})

test('an own chat waits for the network’s page that it stands on', () => {
  const on = (day: number) => `2026-05-${String(day).padStart(2, '0')}T00:00:00Z`
  const own = (id: string, day: number, more = {}) =>
    group(
      {},
      {id, type: 'direct', members: [me, {...bare, did: id}], lastMessageAt: on(day), ...more},
    )
  const page = [convo('a', on(20)), convo('b', on(10), {members: [me, bare]})]
  const chats = mergeConversations(page, [
    own('newer', 15),
    own('older', 5),
    own('pinned', 4, {isPinned: true}),
    own('unread', 3, {unreadCount: 1}),
  ])
  const keys = (all: typeof chats) => all.map(chat => itemOf(chat).key)
  expect(keys(withinPages(chats, page))).toEqual([
    'own-pinned',
    'own-unread',
    'a',
    'own-newer',
    'b',
  ])
  expect(withinPages(chats, undefined)).toHaveLength(6)
})

test('what somebody wrote who is gone asks for nothing', () => {
  const asked = (handle: string, unreadCount: number) => ({unreadCount, members: [{handle}, me]})
  expect(hasUnread([asked('missing.invalid', 4), asked('lea.test', 0)])).toBe(false)
  expect(hasUnread([asked('missing.invalid', 4), asked('lea.test', 1)])).toBe(true)
})
