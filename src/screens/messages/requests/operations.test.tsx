import {afterAll, afterEach, expect, test, vi} from 'vitest'
import type {MessageView} from '@/atproto/lexicon/chat'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'
import {CHAT_DID} from '../../../../sandbox/world/identities'

vi.mock('@/components/Dialog/global', async original => ({
  ...(await original<object>()),
  useEmailDialogControl: () => ({}),
}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {backendWords} = await import('@/lib/errors/texts')
const {mergeConversations} = await import('@/lib/messages/merge')
const {MirvakConvoAgent} = await import('@/state/messages/own/agent')
const {useMirvakConvoMapping} = await import('@/state/messages/own/conversations')
const {useUpdateAllRead} = await import('@/state/messages/queries/all-read')
const {useListConvosQuery} = await import('@/state/messages/queries/list')
const {useMuteConvo} = await import('@/state/messages/queries/mute')
const {useOwnConversations} = await import('@/state/messages/queries/own')
const {createGroup} = await import('@/state/messages/groups/create')
const {forwardTo} = await import('@/state/messages/forward')
const {useChatOperations} = await import('@/state/messages/useChatOperations')
const {useAcceptConversation} = await import('./useAcceptConversation')

const {amina, anas, youssef, hugo, salma, lea} = sandbox.accounts
const calls = callsTo(sandbox)

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

function useChats() {
  useBackend()
  const {data, refetch} = useListConvosQuery()
  const {mirvakConversations} = useMirvakConvoMapping()
  const chats = mergeConversations(
    data?.pages.flatMap(page => page.convos) ?? [],
    mirvakConversations,
  )
  const chatWith = (did: string) =>
    chats.find(({convo, own, isGroup}) => {
      return !isGroup && (convo ?? own)?.members.some(member => member.did === did)
    })
  return {
    refetch,
    isRead: !!data && mirvakConversations.length > 0,
    chatWith,
    own: useOwnConversations(),
    mute: useMuteConvo(chatWith(youssef.did)?.convo?.id),
    muteNone: useMuteConvo(''),
    readAll: useUpdateAllRead('request'),
  }
}

const openChats = async () => {
  const app = await openApp(amina, useChats)
  await app.find(({isRead}) => isRead)
  return app
}

test('a muted chat is silent on both services, and a refusal changes nothing', async () => {
  const app = await openChats()
  const chat = () => app.now.chatWith(youssef.did)!
  await expect(app.now.muteNone.mutateAsync({mute: true})).rejects.toThrow('No convoId provided')
  sandbox.faults.next('chat.zudi.convo.muteConvo', {status: 500})
  await expect(app.now.mute.mutateAsync({mute: true})).rejects.toThrow()
  expect(chat().isMuted).toBe(false)
  await app.now.mute.mutateAsync({mute: true})
  await app.find(() => !!chat().convo?.muted && !!chat().own?.isMuted)
  await app.now.mute.mutateAsync({mute: false})
  await app.find(() => !chat().isMuted)
})

test('a pin shows at once; a refused one is taken back, and nothing else with it', async () => {
  const app = await openChats()
  const {id} = app.now.chatWith(salma.did)!.own!
  const own = () => app.now.chatWith(salma.did)!.own!
  sandbox.faults.next(`/api/v1/chat/convo/${id}`, {status: 422, delayMs: 200})
  const pinning = app.now.own.change(id, {isPinned: true})
  await app.find(() => !!own().isPinned)
  await app.now.own.change(id, {isMuted: true})
  await expect(pinning).rejects.toThrow()
  await app.find(() => !own().isPinned)
  expect(own().isMuted).toBe(true)
})

test('all requests are read once the service says so', async () => {
  const app = await openChats()
  const unread = () => app.now.chatWith(hugo.did)!.unread
  expect(unread()).toBeGreaterThan(0)
  sandbox.faults.next('chat.zudi.convo.updateAllRead', {status: 500})
  await expect(app.now.readAll.mutateAsync()).rejects.toThrow()
  expect(unread()).toBeGreaterThan(0)
  await app.now.readAll.mutateAsync()
  await app.find(() => unread() === 0)
  expect(app.now.chatWith(youssef.did)!.unread).toBeGreaterThan(0)
})

test('an accepted request stays accepted for whoever comes back to it', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    const request = useMirvakConvoMapping().mirvakConversations.find(
      one => one.status === 'request',
    )
    return {request, ...useAcceptConversation({own: request})}
  })
  const {id: convoId, members} = await app.find(({request}) => request)
  const memberDids = members.map(({did}) => did)
  const open = new MirvakConvoAgent({convoId, userDid: amina.did, memberDids})
  await open.init()
  expect(open.getSnapshot().convo?.status).toBe('request')
  await app.now.accept()
  expect(open.getSnapshot().convo?.status).toBe('accepted')
  // What the next visit begins with.
  expect(open.keep()?.convo.status).toBe('accepted')
  open.destroy()
})

test('what is done where only the own chat is at hand reaches the network’s, too', async () => {
  const headers = {'atproto-proxy': `${CHAT_DID}#zudi_chat`}
  const network = {token: (await calls.signIn('anas')).accessJwt, headers}
  const path = `chat.zudi.convo.getConvoForMembers?members=${amina.did}`
  const {convo} = await calls.xrpc(path, network)
  const message = {convoId: convo.id, message: {text: 'Do you sell to cafés?'}}
  await calls.xrpc('chat.zudi.convo.sendMessage', {...network, body: message})
  const token = await calls.backendToken('amina')
  const body = {rizazadConvoId: convo.id, participantDids: [amina.did, anas.did]}
  const {id} = (await calls.ask('/api/v1/chat/convo/from-rizazad', {token, body})).data
  const {data: own} = await calls.ask(`/api/v1/chat/convo/${id}`, {token})
  expect(own.status).toBe('request')

  const page = await openApp(amina, () => {
    useBackend()
    return {...useAcceptConversation({own}), ...useChatOperations({own})}
  })
  const statusNow = async () => (await calls.ask(`/api/v1/chat/convo/${id}`, {token})).data.status
  sandbox.faults.next('chat.zudi.convo.acceptConvo', {status: 500})
  await page.now.accept()
  expect(await statusNow()).toBe('accepted')
  await page.now.accept()
  page.now.mute(true)
  const both = {convo: {status: 'accepted', muted: true}, own: {status: 'accepted', isMuted: true}}
  await vi.waitFor(async () => {
    closeApp()
    expect((await openChats()).now.chatWith(anas.did)).toMatchObject(both)
  })
})

test('a group needs somebody who can be in it, and keeps to what was typed', async () => {
  await openChats()
  const named = {name: '  Friday ', description: '   '}
  const group = await createGroup({members: [youssef.did, salma.did], ...named})
  expect(group).toMatchObject({name: 'Friday', type: 'group'})
  expect(group.description ?? '').toBe('')
  expect(group.members).toHaveLength(3)
  await expect(createGroup({members: [lea.did], ...named})).rejects.toThrow()
  const body = {success: false, error: 'You can only add your contacts'}
  sandbox.faults.next('/api/v1/chat/convo/group', {status: 200, body})
  const refused = await createGroup({members: [salma.did], ...named}).catch(backendWords)
  expect(refused).toBe(body.error)
})

test('a group whose answer was lost is made once, and a message is forwarded once', async () => {
  await openChats()
  const token = await calls.backendToken('youssef')
  const read = async (path: string) => (await calls.ask(`/api/v1/chat/${path}`, {token})).data
  const chess = {members: [youssef.did], name: 'Chess', description: ''}
  sandbox.faults.next('/api/v1/chat/convo/group', {lose: true})
  await expect(createGroup(chess)).rejects.toThrow()
  const {id} = await createGroup(chess)
  const {convos} = await read('convo/list?limit=100')
  const made = convos.filter(({name}: {name?: string}) => name === 'Chess')
  expect(made).toMatchObject([{id}])

  const message = {id: '3kabc', text: 'Once'} as MessageView
  sandbox.faults.next('/api/v1/chat/messages/*/forward', {lose: true})
  await expect(forwardTo(youssef.did, message)).rejects.toMatchObject({status: 0})
  await forwardTo(youssef.did, message)
  const chat = await calls.ask('/api/v1/chat/convo', {token, body: {members: [amina.did]}})
  const said = await read(`messages/${chat.data.id}`)
  expect(said.filter(({text}: {text: string}) => text === 'Once')).toHaveLength(1)
})

test('a forwarded message arrives on the own chat, wherever it comes from', async () => {
  await openChats()
  const uri = `at://${youssef.did}/app.zudi.feed.post/abc`
  const message = {id: '3kabc', text: 'Look', embed: {record: {uri}}} as object as MessageView
  await forwardTo(salma.did, message)
  const token = await calls.backendToken('salma')
  const {data} = await calls.ask('/api/v1/chat/convo', {token, body: {members: [amina.did]}})
  const reply = await calls.ask(`/api/v1/chat/messages/${data.id}`, {token})
  expect(reply.data[0]).toMatchObject({text: 'Look', isForwarded: true, embed: {data: {url: uri}}})
  await expect(forwardTo(lea.did, message)).rejects.toThrow()
})
