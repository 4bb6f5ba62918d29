/*
 * Runs the app's hooks against a sandbox server and checks the chat list, the choice of platform,
 * the conversation page and the store of unsent messages. Another member acts through the talk
 * helper, and the tests poll until the change shows in the hooks, on the page or at the server.
 * Focus and sight are mocked, while the app state is set through preview. The sandbox and the seen
 * list outlive a single test, so tests compare with a baseline or empty what they count.
 */
import {QueryClientProvider} from '@tanstack/react-query'
import {act, render} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {createStore} from '@/base/store'
import {WebSocket} from '../../../../sandbox/http/ws'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0})
const calls = callsTo(sandbox)
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
// This document's own takes its events for somebody else's.
globalThis.WebSocket = WebSocket as never

/**
 * A plain object, read whenever the mocked hook is called. Changing it renders nothing by itself,
 * unlike isInSight below, which is a store and updates the components that use it.
 */
const screen = {inFront: true}
vi.mock('@react-navigation/native', () => ({useIsFocused: () => screen.inFront}))
const isInSight = createStore(true)
vi.mock('@/state/shell/in-sight', () => ({useIsInSight: () => isInSight.useValue()}))

const {getMirvakWebSocketClient} = await import('@/lib/api/mirvak/socket')
const {preview} = await import('@/platform/preview')
const {queryClient} = await import('@/state/queries/client')
const {closeApp, openApp, signOut, useBackend} = await import('@/state/queries/testing')
const {choosePlatform, useConversationPlatform} = await import(
  '@/state/people/queries/own-users/platform'
)
const {useMirvakUsersBulkQuery} = await import('@/state/people/queries/own-users/own-users')
const {useMirvakAuthSync} = await import('@/state/session/backend/auth-sync')
const {useMirvakConvoMapping} = await import('./conversations')
const {useOwnChat} = await import('./follow')
const {MirvakConvoProvider, useMirvakConvo} = await import('./provider')
const {prefetchKey} = await import('./prefetch')
const {openTalk, until} = await import('./testing')
const {ownConvoOnScreen} = await import('../current-convo')
const {useOwnConversations} = await import('../queries/own')
const {readUnsent, writeUnsent} = await import('../unsent')
const {readWire} = await import('@/lib/api/mirvak/wire')

type Prefetched = import('./prefetch').Prefetched

const {amina, lea, salma, youssef} = sandbox.accounts

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  screen.inFront = true
  preview.appState.set('active')
})
afterAll(() => sandbox.close())

/**
 * Mounts the hooks that the list depends on together, but hands back only the mapping, which is
 * what the tests look at.
 */
function useChats() {
  useBackend()
  useMirvakAuthSync()
  useOwnChat()
  return useMirvakConvoMapping()
}

test('the list follows what is said and read, and finds a chat by its members', async () => {
  const talk = await openTalk(calls, 'amina', 'salma', false)
  const app = await openApp(amina, useChats)
  // Sorting makes the key independent of the order of the members: 'b', 'a' and 'a', 'b' both give
  // 'a,b'. The rest parameter is a fresh array, so sorting in place touches nothing of the
  // caller's.
  const keyOf = (...dids: string[]) => dids.sort().join()
  await app.find(now => now.mirvakConvoState.get(keyOf(amina.did, salma.did))?.convoId === talk.id)
  await until(() => getMirvakWebSocketClient().isConnected())
  const chat = (id = talk.id) => app.now.mirvakConversations.find(one => one.id === id)
  // A baseline, as the chat may already hold something unread; only the step of one is checked.
  const unread = chat()?.unreadCount ?? 0
  await talk.theySay('Are you there?')
  await app.find(() => chat()?.lastMessage?.text === 'Are you there?')
  expect(app.now.mirvakConversations[0].id).toBe(talk.id)
  expect(chat()?.unreadCount).toBe(unread + 1)
  await talk.ask(`/convo/${talk.id}/read`, {})
  await app.find(() => chat()?.unreadCount === 0)

  const members = [amina.did, youssef.did]
  const group = await talk.theyAsk('/convo/group', {members, name: 'Chess'})
  await app.find(() => chat(group.id)?.name === 'Chess')
  await talk.theyAsk(`/convo/${group.id}`, {name: 'Go'}, 'PATCH')
  await app.find(() => chat(group.id)?.name === 'Go')
  // A group has a place in the list but none in the map by members, where it could be taken for a
  // direct chat.
  expect([...app.now.mirvakConvoState.values()].map(({convoId}) => convoId)).not.toContain(group.id)

  // In a pocket the phone hears of it, and asks when somebody looks.
  await act(async () => preview.appState.set('background'))
  // Emptied only once the app is in the background, so that requests made before don't count. The
  // new last message must then show up without a single GET, while the new name is awaited after
  // the return to the front.
  sandbox.requests.length = 0
  await talk.theyAsk(`/convo/${group.id}`, {name: 'Shogi'}, 'PATCH')
  await talk.theySay('And now?')
  await app.find(() => chat()?.lastMessage?.text === 'And now?')
  expect(sandbox.requests.filter(({method}) => method === 'GET')).toEqual([])
  await act(async () => preview.appState.set('active'))
  await app.find(() => chat(group.id)?.name === 'Shogi')
})

test('the own chat serves where everybody uses it, and nobody is taken for a user', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    const strangers = Array.from({length: 150}, (_, index) => `did:plc:stranger${index}`)
    return {
      withYoussef: useConversationPlatform([amina.did, youssef.did]),
      withLea: useConversationPlatform([amina.did, youssef.did, lea.did]),
      many: useMirvakUsersBulkQuery([...strangers, youssef.did, '']),
    }
  })
  // Ending on all makes find hand back the whole result, once the platform for three members and
  // the bulk query are both settled.
  const now = await app.find(all => !all.withLea.isLoading && all.many.data && all)
  expect(now.withYoussef).toMatchObject({platform: 'mirvak-enhanced', allMembersOnMirvak: true})
  expect(now.withLea).toMatchObject({
    platform: 'rizazad-fallback',
    mirvakMembers: [youssef.did],
    rizazadOnlyMembers: [lea.did],
    currentUserOnMirvak: true,
  })
  // Whoever is unknown gets no entry at all, rather than an empty one.
  expect(Object.keys(now.many.data ?? {})).toEqual([youssef.did])
})

test.each([
  ['nobody knows yet', undefined, 'rizazad-fallback', ['b', 'c'], true],
  ['the user is elsewhere', 'bc', 'rizazad-fallback', [], false],
  ['all are here', 'abc', 'mirvak-enhanced', [], false],
])('while %s', (_, own, platform, rizazadOnlyMembers, isLoading) => {
  // Each letter of own stands for a user. With 'bc', the user 'a' is not among them, so the choice
  // is the fallback although both others are, and nobody is listed as missing. With undefined
  // there is no lookup yet: the fallback holds for now, the others are listed and isLoading is
  // true.
  const isOwn = own === undefined ? undefined : (did: string) => own.includes(did)
  const choice = choosePlatform('a', ['a', 'b', 'c'], isOwn)
  expect(choice).toMatchObject({platform, rizazadOnlyMembers, isLoading})
})

/**
 * One entry for each render of Page: the status, then the texts, with an empty string for an item
 * that is no message. A ready chat with one message joins to 'ready,One'. The last entry is what
 * is shown now, and after emptying the list the first entry is the very first render.
 */
const seen: string[][] = []

function Page() {
  const {status, items} = useMirvakConvo()
  seen.push([status, ...items.map(item => (item.type === 'message' ? item.message.text : ''))])
  return null
}

test('a conversation is read while somebody looks at it, and stands there when they return', async () => {
  const talk = await openTalk(calls, 'amina', 'hafsa')
  await talk.theySay('One')
  await openApp(amina, useChats)
  await until(() => getMirvakWebSocketClient().isConnected())
  seen.length = 0
  const page = (id: string) => (
    <QueryClientProvider client={queryClient}>
      <MirvakConvoProvider convoId={id} userDid={amina.did} memberDids={[amina.did, talk.them]}>
        <Page />
      </MirvakConvoProvider>
    </QueryClientProvider>
  )
  // Asks the server for the count, so the tests see that reading was reported and not just shown.
  const unread = async () => (await talk.ask(`/convo/${talk.id}`)).unreadCount
  const open = render(page(talk.id))
  await until(async () => seen.at(-1)?.join() === 'ready,One' && (await unread()) === 0)
  await act(async () => preview.appState.set('background'))
  await talk.theySay('Two')
  // In the background the page still takes in the message, but it must stay unread at the server
  // until the app is active again.
  await until(() => seen.at(-1)?.join() === 'suspended,One,Two')
  expect(await unread()).toBe(1)
  await act(async () => preview.appState.set('active'))
  await until(async () => seen.at(-1)?.[0] === 'ready' && (await unread()) === 0)
  expect(ownConvoOnScreen.get()).toBe(talk.id)
  // A push that is tapped under a menu leads back to this page.
  act(() => isInSight.set(false))
  expect(ownConvoOnScreen.get()).toBe(talk.id)
  await talk.theySay('Under an island')
  await until(() => seen.at(-1)?.includes('Under an island'))
  // Out of sight, the chat remains the one on screen and shows the new text, yet doesn't count as
  // read.
  expect(await unread()).toBe(1)
  act(() => isInSight.set(true))
  await until(async () => (await unread()) === 0)
  open.unmount()
  expect(ownConvoOnScreen.get()).toBeUndefined()
  await talk.theySay('Three')
  // No page is mounted now, so the fourth message has to reach the cached copy, from which the
  // page opens again below.
  await until(
    () => queryClient.getQueryData<Prefetched>(prefetchKey(talk.id))?.messages.length === 4,
  )

  seen.length = 0
  const other = await openTalk(calls, 'amina', 'leila')
  const again = render(page(talk.id))
  // The first render already has all four messages, with no loading state before it.
  expect(seen[0]).toEqual(['ready', 'One', 'Two', 'Under an island', 'Three'])
  // The same provider gets another id without being unmounted. It must let go of the old messages,
  // and the socket client must follow to the new conversation.
  again.rerender(page(other.id))
  await until(() => seen.at(-1)?.join() === 'ready')
  expect(getMirvakWebSocketClient().activeConversationId).toBe(other.id)
})

/**
 * Takes the conversation first and then the single messages. Without a failure the entry counts as
 * still waiting. All copies share one createdAt, so time can't settle the order in which they are
 * sent.
 */
const unsentIn = (conversationId: string) => (id: string, text: string, failure?: string) => ({
  copy: {id, conversationId, senderDid: amina.did, text, createdAt: '2026-01-01T00:00'},
  job: {kind: 'text', text},
  failure,
})

test('what waits is sent when the app starts, and forgotten by who signs out', async () => {
  const talk = await openTalk(calls, 'amina', 'omar')
  const unsent = unsentIn(talk.id)
  // Written before the app opens, so that its start finds them.
  writeUnsent(amina.did, 'own', [unsent('pending-1', 'One'), unsent('pending-2', 'Two')])
  await openApp(amina, useChats)
  await until(async () => (await talk.stored()).join() === 'One,Two')
  // Waited for separately, as a message can be stored at the server before its entry here is gone.
  await until(() => !readUnsent(amina.did, 'own', readWire).length)
  writeUnsent(amina.did, 'own', [unsent('pending-3', 'Three')])
  act(signOut)
  // Read without polling: the entries must be gone as soon as signing out has run.
  expect(readUnsent(amina.did, 'own', readWire)).toEqual([])
})

test('what was not sent stays so at a start, and is gone once its chat is deleted', async () => {
  const talk = await openTalk(calls, 'amina', 'tarik')
  const unsent = unsentIn(talk.id)
  // Two kinds of failure: 'unreached' is tried again at the start, whereas 'trouble' stays unsent
  // and keeps its entry.
  writeUnsent(amina.did, 'own', [
    unsent('pending-1', 'You are a fool', 'trouble'),
    unsent('pending-2', 'See you', 'unreached'),
  ])
  const app = await openApp(amina, () => ({chats: useChats(), own: useOwnConversations()}))
  await until(async () => (await talk.stored()).join() === 'See you')
  // The first connection has its own look at what is left.
  await until(() => getMirvakWebSocketClient().isConnected())
  // A fixed wait, because polling can't show that something doesn't happen: the condition would
  // already hold at the first look.
  await new Promise(resolve => setTimeout(resolve, 1300))
  expect(await talk.stored()).toEqual(['See you'])
  expect(readUnsent(amina.did, 'own', readWire)).toHaveLength(1)

  // Leaving the chat must also remove the failed entry, which no resend would have cleared.
  await act(() => app.now.own.leave(talk.id))
  await until(() => !readUnsent(amina.did, 'own', readWire).length)
})
