import {act} from '@testing-library/react'
import {afterAll, afterEach, beforeAll, expect, test} from 'vitest'
import type {ConvoView} from '@/atproto/lexicon/chat'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'
import {CHAT_DID} from '../../../../sandbox/world/identities'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {mergeConversations} = await import('@/lib/messages/merge')
const {useMirvakConvoMapping} = await import('@/state/messages/own/conversations')
const {useModerationOpts} = await import('@/state/moderation/options')
const {useProfileQuery} = await import('@/state/people/queries/profile/query')
const {useAgent} = await import('@/state/session')
const {RQKEY} = await import('./network-convo')
const {useDeleteActorDeclaration, useUpdateActorDeclaration} = await import('./declaration')
const {useLeaveConvo} = await import('./leave')
const {useLeftConvos} = await import('./left')
const {findInLists, useListConvosQuery} = await import('./list')
const {useGetConvoAvailabilityQuery, useGetConvoForMembers} = await import('./people')
const {useMarkConvoRead} = await import('./read')
const {calculateCount, unreadOf} = await import('./unread')

const {amina, youssef, lea, khadija, tom} = sandbox.accounts
const calls = callsTo(sandbox)
let convoId = ''
let convoWithLea = ''

const chatOf = async (name: string) => {
  const {accessJwt: token} = await calls.signIn(name)
  const on = sandbox.accounts[name].host === 'own' ? 'MIRVAK_SERVICE' : 'ZUDI_SERVICE'
  const headers = {'atproto-proxy': `${CHAT_DID}#zudi_chat`}
  return (method: string, body?: object) =>
    calls.xrpc(`chat.zudi.convo.${method}`, {token, on, headers, body})
}

beforeAll(async () => {
  const ask = await chatOf('amina')
  convoId = (await ask(`getConvoForMembers?members=${youssef.did}`)).convo.id
  convoWithLea = (await ask(`getConvoForMembers?members=${lea.did}`)).convo.id
})
afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

/** The list as the page shows it. */
function useChats() {
  useBackend()
  const left = useLeftConvos()
  const {data, refetch} = useListConvosQuery()
  const {mirvakConversations} = useMirvakConvoMapping()
  const convos = data?.pages.flatMap(page => page.convos).filter(({id}) => !left.includes(id))
  const chats = mergeConversations(convos ?? [], mirvakConversations)
  return {
    isRead: !!data && mirvakConversations.length > 0,
    refetch,
    /** How many rows lead to somebody. */
    rowsOf: (did: string) =>
      chats.filter(({convo, own, isGroup}) => {
        return !isGroup && (convo ?? own)?.members.some(member => member.did === did)
      }),
    leave: useLeaveConvo(convoId),
    leaveLea: useLeaveConvo(convoWithLea),
    markRead: useMarkConvoRead(),
  }
}

test('a chat that is deleted goes from both services, until the other one writes again', async () => {
  const app = await openApp(amina, useChats)
  await app.find(({isRead}) => isRead)
  expect(app.now.rowsOf(youssef.did)).toMatchObject([{convo: {id: convoId}, own: {}}])

  sandbox.faults.next('chat.zudi.convo.leaveConvo', {status: 500, delayMs: 100})
  const failing = app.now.leave.mutateAsync()
  await app.find(({rowsOf}) => !rowsOf(youssef.did).length)
  await expect(failing).rejects.toThrow()
  await app.find(({rowsOf}) => rowsOf(youssef.did)[0]?.own)

  await app.now.leave.mutateAsync()
  await app.now.refetch()
  await queryClient.refetchQueries()
  expect(app.now.rowsOf(youssef.did)).toEqual([])

  await (await chatOf('youssef'))('sendMessage', {convoId, message: {text: 'Still there?'}})
  await app.now.refetch()
  await app.find(({rowsOf}) => rowsOf(youssef.did).length === 1)
})

test('a chat that the network’s list has not come to yet goes from both services, too', async () => {
  const headers = {token: await calls.backendToken('amina')}
  const ids = async () =>
    (await calls.ask('/api/v1/chat/convo/list', headers)).data.convos.map(
      ({id}: {id: string}) => id,
    )
  const ask = await chatOf('amina')
  for (const [other, isKnown] of [
    [khadija, true],
    [youssef, false],
  ] as const) {
    const {convo} = await ask(`getConvoForMembers?members=${other.did}`)
    await ask('sendMessage', {convoId: convo.id, message: {text: 'Hello'}})
    const body = {rizazadConvoId: convo.id, participantDids: [amina.did, other.did]}
    const own = (await calls.ask('/api/v1/chat/convo/from-rizazad', {...headers, body})).data
    expect(await ids()).toContain(own.id)
    const app = await openApp(amina, () => {
      useBackend()
      return useLeaveConvo(isKnown ? convo.id : 'gone', {own})
    })
    await act(() => app.now.mutateAsync())
    expect(await ids()).not.toContain(own.id)
    const {convos} = await ask('listConvos')
    expect(convos.some(({id}: {id: string}) => id === convo.id)).toBe(!isKnown)
    closeApp()
  }
})

test('what was read is read in every list, and stays so', async () => {
  const app = await openApp(amina, useChats)
  const unread = () => app.now.rowsOf(lea.did)[0]?.convo?.unreadCount
  await app.find(({isRead}) => isRead && unread())
  const marking = app.now.markRead(convoWithLea)
  await app.find(() => unread() === 0)
  await marking
  await app.now.refetch()
  expect(unread()).toBe(0)
})

test('what one has read is not read for the other, who shares the phone and the chat', async () => {
  const app = await openApp(amina, useChats)
  await app.find(({isRead}) => isRead)
  await (await chatOf('amina'))('sendMessage', {convoId: convoWithLea, message: {text: 'Salut'}})
  const held = sandbox.faults.hold('chat.zudi.convo.updateRead')
  const marking = app.now.markRead(convoWithLea)
  await held.arrived
  await signIn(lea)
  const unread = () => findInLists(queryClient, convoWithLea)?.unreadCount
  await app.find(unread)
  held.letGo()
  await marking
  expect(unread()).toBeGreaterThan(0)
})

test('who may write shows at once in the own profile, and is as before when that failed', async () => {
  const app = await openApp(amina, () => ({
    profile: useProfileQuery({did: amina.did}).data,
    allow: useUpdateActorDeclaration(),
    forget: useDeleteActorDeclaration(),
  }))
  const allowed = () => app.now.profile?.associated?.chat?.allowIncoming
  await app.find(({profile}) => profile)
  const before = allowed()
  sandbox.faults.next('com.atproto.repo.putRecord', {status: 500, delayMs: 100})
  // In a tunnel the profile can't be read again either.
  sandbox.faults.next('app.zudi.actor.getProfile', {status: 503})
  const failing = app.now.allow.mutateAsync('none')
  await app.find(() => allowed() === 'none')
  await expect(failing).rejects.toThrow()
  await app.find(() => allowed() === before)
  await app.now.allow.mutateAsync('none')
  expect(allowed()).toBe('none')
  const ask = await chatOf('tom')
  const {convo} = await ask(`getConvoForMembers?members=${amina.did}`)
  const refused = await ask('sendMessage', {convoId: convo.id, message: {text: 'Hi'}})
  expect(refused.status).toBe(400)
  await app.now.forget.mutateAsync()
  expect((await ask('sendMessage', {convoId: convo.id, message: {text: 'Hi'}})).status).toBe(200)
})

test('a guest has no say in who may write', async () => {
  const app = await openApp(undefined, () => ({
    allow: useUpdateActorDeclaration(),
    forget: useDeleteActorDeclaration(),
  }))
  await expect(app.now.allow.mutateAsync('none')).rejects.toThrow('Not signed in')
  await expect(app.now.forget.mutateAsync()).rejects.toThrow('Not signed in')
})

test('a person’s conversation is at hand before its page asks', async () => {
  const app = await openApp(amina, () => ({
    agent: useAgent(),
    available: useGetConvoAvailabilityQuery(khadija.did).data,
    open: useGetConvoForMembers(),
  }))
  expect((await app.find(({available}) => available)).canChat).toBe(true)
  const {convo} = await app.now.open.mutateAsync([tom.did])
  expect(queryClient.getQueryData(RQKEY(convo.id))).toEqual(convo)
})

test('only conversations with somebody the user wants to hear of count as unread', async () => {
  const app = await openApp(amina, useModerationOpts)
  const moderationOpts = (await app.find(now => now)) as ModerationOpts
  const convo = (id: string, more: object = {}, other: object = {}): ConvoView => ({
    id,
    rev: '1',
    muted: false,
    unreadCount: 2,
    members: [
      {did: amina.did, handle: amina.handle},
      {did: `did:plc:${id}`, handle: `${id}.test`, ...other},
    ],
    ...more,
  })
  const convos = [
    convo('one'),
    convo('open'),
    convo('read', {unreadCount: 0}),
    convo('muted', {muted: true}),
    convo('gone', {}, {handle: 'missing.invalid'}),
    convo('blocked', {}, {viewer: {blockedBy: true}}),
  ]
  expect(calculateCount(convos, amina.did, 'open', moderationOpts)).toBe(1)
  expect(calculateCount(convos, amina.did, undefined, undefined)).toBe(0)
  const texts = [
    [11, 1],
    [10, 0],
    [0, 3],
    [0, 0],
  ].map(([accepted, requests]) => Object.values(unreadOf(accepted, requests)))
  expect(texts).toEqual([
    [12, '10+', false],
    [10, '10', false],
    [1, undefined, true],
    [0, undefined, false],
  ])
})
