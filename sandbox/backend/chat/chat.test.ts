import {io, type Socket} from 'socket.io-client'
import {afterAll, beforeAll, expect, test} from 'vitest'
import {type Sandbox, startSandbox} from '../../server'
import {callsTo} from '../../test-calls'
import {CHAT_DID, didOf} from '../../world/identities'

let sandbox: Sandbox
let calls: ReturnType<typeof callsTo>
const sockets: Socket[] = []
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
  calls = callsTo(sandbox)
})
afterAll(async () => {
  for (const socket of sockets) socket.disconnect()
  await sandbox.close()
})

const CHAT = '/api/v1/chat'

/** Somebody's phone: it asks the chat service, and hears what the socket tells. */
async function phoneOf(name: string) {
  const token = await calls.backendToken(name)
  const did = didOf(name)
  const ask = (path: string, body?: object, method?: string) =>
    calls.ask(CHAT + path, {token, body, method})
  const connect = async () => {
    const heard: [string, Record<string, unknown>][] = []
    const socket = io(sandbox.settings.MIRVAK_API_URL, {
      path: '/ws',
      transports: ['websocket'],
      query: {did},
      auth: {did, token},
      forceNew: true,
      reconnectionDelay: 50,
    })
    sockets.push(socket)
    socket.onAny((event, payload) => heard.push([event, payload]))
    await new Promise<void>(resolve => socket.once('connect', resolve))
    return {socket, heard}
  }
  return {did, ask, connect}
}

type Phone = Awaited<ReturnType<typeof phoneOf>>

const until = (check: () => unknown) =>
  expect.poll(check, {timeout: 5000, interval: 20}).toBeTruthy()

/** A conversation of its own for each test: nobody has written in it. */
async function talk(one: string, other: string) {
  const [first, second] = await Promise.all([one, other].map(phoneOf))
  const {data} = await first.ask('/convo', {members: [second.did]})
  const id: string = data.id
  const say = async (phone: Phone, text: string, more = {}) =>
    (await phone.ask(`/messages/${id}`, {text, ...more})).data
  return {id, first, second, say}
}

const textsOf = async (phone: Phone, id: string) =>
  (await phone.ask(`/messages/${id}`)).data.map(({text}: {text: string}) => text)

test('a message reaches every phone, and a repeat of it makes no second one', async () => {
  const {id, first: amina, second: hafsa} = await talk('amina', 'hafsa')
  const there = await hafsa.connect()
  const body = {text: 'Is the train late?', clientId: 'pending-1'}
  sandbox.faults.next(`${CHAT}/messages/${id}`, {lose: true, method: 'POST'})
  await expect(amina.ask(`/messages/${id}`, body)).rejects.toThrow()
  const {data} = await amina.ask(`/messages/${id}`, body)
  expect(data).toMatchObject({...body, conversationId: id, sender: {did: amina.did}, receipts: []})
  await until(() => there.heard.length)
  expect(there.heard.filter(([event]) => event === 'chat:message')).toEqual([
    ['chat:message', {conversationId: id, message: data}],
  ])
  expect(await textsOf(hafsa, id)).toEqual([body.text])

  const here = await amina.connect()
  await hafsa.ask(`/convo/${id}/read`, {})
  await until(() => here.heard.some(([event]) => event === 'chat:read'))
  const {receipts} = (await amina.ask(`/messages/${id}`)).data[0]
  expect(receipts).toMatchObject([{did: hafsa.did}])
})

test('a cut socket comes back by itself; only members hear who types', async () => {
  const {id, first, second} = await talk('mehdi', 'anas')
  const outsider = await phoneOf('ilyas')
  const [mine, theirs, other] = await Promise.all(
    [first, second, outsider].map(phone => phone.connect()),
  )
  for (const {socket} of [mine, theirs, other])
    socket.emit('join_conversation', {conversationId: id})
  sandbox.realtime.cut(second.did)
  await until(() => !theirs.socket.connected)
  await until(() => theirs.socket.connected)
  theirs.socket.emit('join_conversation', {conversationId: id})
  theirs.socket.emit('typing', {conversationId: id, isTyping: true})
  await until(() => mine.heard.some(([event]) => event === 'typing'))
  expect(mine.heard.at(-1)).toEqual([
    'typing',
    {conversationId: id, did: second.did, isTyping: true},
  ])
  expect(other.heard).toEqual([])
})

test('what changes a message is told to all; who deletes it for themselves leaves it to the others', async () => {
  const {id, first, second, say} = await talk('zineb', 'rachid')
  const {heard} = await second.connect()
  const kept = await say(first, 'Bring a tent')
  const other = await say(first, 'and a hat')
  const path = `/messages/${id}/${kept.id}`
  await first.ask(path, {text: 'Bring two tents'}, 'PATCH')
  await second.ask(`/reactions/${kept.id}`, {emoji: '👏'})
  await second.ask(`/reactions/${kept.id}`, {emoji: '👏'})
  await second.ask(`/reactions/${kept.id}`, {emoji: '❤️'})
  await second.ask(`/reactions/${kept.id}`, {emoji: '❤️'}, 'DELETE')
  await first.ask(`/messages/${id}/${other.id}?forEveryone=true`, undefined, 'DELETE')
  await until(() => heard.filter(([event]) => event === 'chat:changed').length === 6)
  const page = (await second.ask(`/messages/${id}`)).data
  expect(page).toMatchObject([
    {text: '', deletedAt: expect.any(String)},
    {text: 'Bring two tents', isEdited: true, reactions: {'👏': [second.did]}},
  ])
  expect(Object.keys(page[1].reactions)).toEqual(['👏'])

  await second.ask(path, undefined, 'DELETE')
  expect(await textsOf(second, id)).toEqual([''])
  expect(await textsOf(first, id)).toEqual(['', 'Bring two tents'])
})

test('an own conversation mirrors the one on the network, but not the other way round', async () => {
  const amina = await phoneOf('amina')
  const khadija = await phoneOf('khadija')
  const {accessJwt: token} = await calls.signIn('khadija')
  const headers = {'atproto-proxy': `${CHAT_DID}#zudi_chat`}
  const onNetwork = (name: string, body?: object) =>
    calls.xrpc(`chat.zudi.convo.${name}`, {token, headers, body})
  const {convo} = await onNetwork(`getConvoForMembers?members=${amina.did}`)
  const body = {rizazadConvoId: convo.id, participantDids: [amina.did, khadija.did]}
  const {id} = (await amina.ask('/convo/from-rizazad', body)).data
  const outsider = await phoneOf('hafsa')
  expect(await outsider.ask('/convo/from-rizazad', body)).toMatchObject({status: 404})

  const {heard} = await amina.connect()
  await onNetwork('sendMessage', {convoId: convo.id, message: {text: 'القط عاد'}})
  await until(() => heard.some(([event]) => event === 'chat:message'))
  await khadija.ask(`/messages/${id}`, {text: 'ومعه ملعقة'})
  expect((await textsOf(amina, id)).slice(0, 2)).toEqual(['ومعه ملعقة', 'القط عاد'])
  const {messages} = await onNetwork(`getMessages?convoId=${convo.id}`)
  expect(messages.map(({text}: {text: string}) => text).slice(0, 2)).toEqual([
    'القط عاد',
    'سأصنع لك واحدًا جديدًا، وواحدًا للقطة.',
  ])
  const lea = sandbox.accounts.lea.did
  expect(await amina.ask('/convo', {members: [lea]})).toMatchObject({status: 400})
})

test('nobody gets at a conversation that is not theirs, nor changes the words of others', async () => {
  const {id, first, second, say} = await talk('driss', 'sami')
  const outsider = await phoneOf('meryem')
  const {id: messageId} = await say(first, 'The blue paint is behind the door')
  const attempts: [phone: Phone, status: number, path: string, body?: object, method?: string][] = [
    [outsider, 404, `/convo/${id}`],
    [outsider, 404, `/messages/${id}`],
    [outsider, 404, `/messages/${id}`, {text: 'Hello'}],
    [outsider, 404, `/messages/${id}/search?q=blue`],
    [outsider, 404, `/messages/search/all?q=blue&conversationId=${id}`],
    [outsider, 404, `/reactions/${messageId}`, {emoji: '❤️'}],
    [outsider, 404, `/media/refresh/${messageId}`, {}],
    [outsider, 404, `/convo/${id}/read`, {}],
    [second, 403, `/messages/${id}/${messageId}`, {text: 'Red'}, 'PATCH'],
    [second, 403, `/messages/${id}/${messageId}?forEveryone=true`, undefined, 'DELETE'],
    [second, 400, `/messages/${id}`, {text: 'x'.repeat(5001)}],
    [second, 400, `/messages/${id}`, {text: '  '}],
    [second, 400, `/messages/${id}`, {embed: {type: 'system', data: {action: 'group_created'}}}],
  ]
  for (const [phone, status, path, body, method] of attempts) {
    expect(await phone.ask(path, body, method), path).toMatchObject({status, success: false})
  }
  const {data} = await outsider.ask('/messages/search/all?q=blue paint')
  expect(data.messages).toEqual([])
  expect(await textsOf(first, id)).toEqual(['The blue paint is behind the door'])
})

test('a file opens for members alone, also after it was handed on', async () => {
  const {id, first, second} = await talk('ilyas', 'hicham')
  const send = (kind: string, file: File, more: Record<string, string> = {}) => {
    const form = new FormData()
    form.append('file', file)
    for (const [name, value] of Object.entries(more)) form.append(name, value)
    return first.ask(`/media/${kind}/${id}`, form)
  }
  const bytes = new Uint8Array([137, 80, 78, 71])
  const photo = new File([bytes], 'door.png', {type: 'image/png'})
  const more = {caption: 'The door', aspectRatio: '0.75', clientId: 'pending-2'}
  const {data} = await send('image', photo, more)
  expect((await send('image', photo, more)).data.id).toBe(data.id)
  expect(data).toMatchObject({
    text: 'The door',
    embed: {type: 'image', data: {mimeType: 'image/png', size: 4, aspectRatio: 0.75}},
  })
  expect(await send('video', photo)).toMatchObject({status: 415})
  const heavy = new File([new Uint8Array(20_000_001)], 'big.png', {type: 'image/png'})
  expect(await send('image', heavy)).toMatchObject({
    status: 413,
    error: {message: 'The file is larger than 20 MB'},
  })

  const statusOf = async (url: string) => (await fetch(url)).status
  const {url} = data.embed.data
  expect(new Uint8Array(await (await fetch(url)).arrayBuffer())).toEqual(bytes)
  expect(await statusOf(url.split('?')[0])).toBe(403)
  const theirs = (await second.ask(`/messages/${id}`)).data[0].embed
  expect(theirs.data.url).not.toBe(url)

  const other = await talk('hicham', 'houda')
  const forwarded = {id: data.id, text: '', embed: theirs}
  const reply = await second.ask(`/messages/${other.id}/forward`, forwarded)
  expect(reply.data).toMatchObject({isForwarded: true, embed: {type: 'image'}})
  const [{embed}] = (await other.second.ask(`/messages/${other.id}`)).data
  expect(await statusOf(embed.data.url)).toBe(200)
  const stolen = {text: '', embed: {type: 'image', data: {url: url.split('?')[0]}}}
  const elsewhere = await talk('tarik', 'meryem')
  expect(await elsewhere.first.ask(`/messages/${elsewhere.id}`, stolen)).toMatchObject({
    status: 404,
  })

  const renewed = (await first.ask(`/media/refresh/${data.id}`, {})).data.embed.data.url
  expect(renewed).not.toBe(url)
  expect(await statusOf(renewed)).toBe(200)
})

test('a group is changed by its admins, and who was removed reads no further', async () => {
  const [amina, leila, omar] = await Promise.all(['amina', 'leila', 'omar'].map(phoneOf))
  const members = [leila.did, omar.did]
  const group = {members, name: ' Chess ', description: 'Losers wash up'}
  const {data} = await amina.ask('/convo/group', group)
  expect(data).toMatchObject({type: 'group', name: 'Chess', unreadCount: 0})
  const path = `/convo/${data.id}`
  expect(await omar.ask(path, {name: 'Go'}, 'PATCH')).toMatchObject({status: 403})
  expect(await omar.ask(path, {isMuted: true}, 'PATCH')).toMatchObject({data: {isMuted: true}})
  await amina.ask(path, {name: 'Go'}, 'PATCH')
  const {heard} = await omar.connect()
  await amina.ask(`${path}/members/${omar.did}`, undefined, 'DELETE')
  await until(() => heard.length)
  await leila.ask(`/messages/${data.id}`, {text: 'He took the board'})
  for (const closed of [path, `/messages/${data.id}`]) {
    expect(await omar.ask(closed)).toMatchObject({status: 403, error: {code: 'NOT_A_MEMBER'}})
  }
  expect((await omar.ask('/convo/list')).data.convos.map(({id}: {id: string}) => id)).not.toContain(
    data.id,
  )
  await amina.ask(`${path}/leave`, {})
  expect((await leila.ask(path)).data.members).toMatchObject([{did: leila.did, role: 'admin'}])
  const lines = (await leila.ask(`/messages/${data.id}`)).data
  expect(lines.map(({embed}: {embed?: {data: object}}) => embed?.data)).toMatchObject([
    {action: 'member_left', actorDid: amina.did},
    undefined,
    {action: 'member_removed', actorDid: amina.did, targetDid: omar.did},
    {action: 'name_changed', newName: 'Go'},
    {action: 'group_created'},
  ])
  await leila.ask(`${path}/members`, {members: [omar.did]})
  expect((await omar.ask(`/messages/${data.id}`)).data).toHaveLength(1)
})

test('a deleted chat stays gone until the other writes, and its old words for ever', async () => {
  const {id, first, second, say} = await talk('soukaina', 'hicham')
  await say(first, 'Old words')
  await second.ask(`/convo/${id}/leave`, {})
  const listed = async () =>
    (await second.ask('/convo/list')).data.convos.some((one: {id: string}) => one.id === id)
  expect(await listed()).toBe(false)
  await say(first, 'New words')
  expect(await listed()).toBe(true)
  expect(await textsOf(second, id)).toEqual(['New words'])
})

test('a stranger asks first, and who is blocked writes no more', async () => {
  const {id, first, second, say} = await talk('brahim', 'nour')
  await say(first, 'Rain at four')
  const {status, unreadCount} = (await second.ask(`/convo/${id}`)).data
  expect([status, unreadCount]).toEqual(['request', 1])
  await second.ask(`/convo/${id}/read`, {})
  expect((await first.ask(`/messages/${id}`)).data[0].receipts).toEqual([])
  await second.ask(`/convo/${id}/accept`, {})
  expect((await second.ask('/convo/list?status=request')).data.convos).toEqual([])
  const {accessJwt: token} = await calls.signIn('hafsa')
  const blocked = await talk('sami', 'hafsa')
  const collection = 'app.zudi.graph.block'
  const record = {subject: blocked.first.did, createdAt: new Date().toISOString()}
  const body = {repo: blocked.second.did, collection, record}
  await calls.xrpc('com.atproto.repo.createRecord', {token, body})
  expect(await blocked.first.ask(`/messages/${blocked.id}`, {text: 'Hi'})).toMatchObject({
    status: 403,
    error: {code: 'CLOSED'},
  })
})

test('who takes messages from a few alone gets those of their buyers, too', async () => {
  const {id, first: buyer, second: seller} = await talk('samir', 'brahim')
  const {accessJwt: token} = await calls.signIn('brahim')
  const collection = 'chat.zudi.actor.declaration'
  const record = {allowIncoming: 'following'}
  const body = {repo: seller.did, collection, rkey: 'self', record}
  await calls.xrpc('com.atproto.repo.putRecord', {token, body})
  const say = async () => (await buyer.ask(`/messages/${id}`, {text: 'Is it on its way?'})).status
  expect(await say()).toBe(403)
  sandbox.orders.push({
    ...sandbox.orders[0],
    sellerDid: seller.did,
    buyerDid: buyer.did,
  })
  expect(await say()).toBe(200)
})

test('a stranger’s group waits for a yes, and who is blocked is not heard in it', async () => {
  const [stranger, girl] = await Promise.all(['brahim', 'hafsa'].map(phoneOf))
  const {data} = await stranger.ask('/convo/group', {members: [girl.did], name: 'Models wanted'})
  expect((await girl.ask(`/convo/${data.id}`)).data.status).toBe('request')
  const say = (text: string) => stranger.ask(`/messages/${data.id}`, {text})
  await say('Hello')
  const {accessJwt: token} = await calls.signIn('hafsa')
  const record = {subject: stranger.did, createdAt: new Date().toISOString()}
  const body = {repo: girl.did, collection: 'app.zudi.graph.block', record}
  await calls.xrpc('com.atproto.repo.createRecord', {token, body})
  await say('I know your school')
  expect((await textsOf(girl, data.id)).filter(Boolean)).toEqual([])
  expect((await girl.ask(`/convo/${data.id}`)).data.unreadCount).toBe(0)
})

test('search finds words without their marks, page by page, and chats by name', async () => {
  const amina = await phoneOf('amina')
  const first = (await amina.ask('/messages/search/all?q=etagere&limit=1')).data
  expect(first.messages).toMatchObject([{text: 'La théière a sa propre étagère.'}])
  const pages = [(await amina.ask('/messages/search/all?q=BOLS&limit=1')).data]
  while (pages.at(-1).hasMore) {
    const cursor = encodeURIComponent(pages.at(-1).cursor)
    pages.push((await amina.ask(`/messages/search/all?q=BOLS&limit=1&cursor=${cursor}`)).data)
  }
  const ids = pages.flatMap(({messages}) => messages.map(({id}: {id: string}) => id))
  expect(new Set(ids).size).toBe(pages.length)
  expect(pages.length).toBeGreaterThan(1)
  expect((await amina.ask('/messages/search/all?q=thurs')).data.conversations).toMatchObject([
    {name: 'Thursday, table 14'},
  ])
  const {users} = (await amina.ask('/conversations/users/search?q=leila&limit=5')).data
  expect(users).toMatchObject([{did: didOf('leila'), displayName: 'Leïla Benkirane'}])
})

test('Youssef reads, types and answers, unless he is signed in himself', async () => {
  const {id, first, second, say} = await talk('copper', 'youssef')
  const {socket, heard} = await first.connect()
  socket.emit('join_conversation', {conversationId: id})
  await say(first, 'Is Friday still on?')
  await until(() => heard.filter(([event]) => event === 'chat:message').length === 2)
  expect(heard.map(([event]) => event)).toEqual([
    'chat:message',
    'chat:read',
    'typing',
    'typing',
    'chat:message',
  ])
  await second.connect()
  heard.length = 0
  await say(first, 'Are you there?')
  await new Promise(resolve => setTimeout(resolve, 1000))
  expect(heard.map(([event]) => event)).not.toContain('chat:read')
})

test('who may not see that somebody is there is told nothing', async () => {
  const them = await phoneOf('salma')
  const [reader, blocking, blocked] = await Promise.all(['youssef', 'driss', 'sami'].map(phoneOf))
  const seenBy = async ({ask}: typeof them) =>
    (await ask('/presence', {dids: [them.did]})).data[them.did]
  const nothing = {status: 'offline', lastActiveAt: null}
  const block = async (name: string, subject: string) => {
    const {accessJwt: token, did: repo} = await calls.signIn(name)
    const collection = 'app.zudi.graph.block'
    const record = {subject, createdAt: new Date().toISOString()}
    await calls.xrpc('com.atproto.repo.createRecord', {token, body: {repo, collection, record}})
    return token
  }
  await block('driss', them.did)
  const token = await block('salma', blocked.did)
  expect(await seenBy(blocking)).toEqual(nothing)
  expect(await seenBy(blocked)).toEqual(nothing)
  expect(await seenBy(reader)).toMatchObject({status: 'online'})

  await them.ask('/privacy', {lastSeen: false}, 'PATCH')
  expect(await seenBy(reader)).toEqual(nothing)
  await them.ask('/privacy', {lastSeen: true}, 'PATCH')
  expect(await seenBy(reader)).toMatchObject({status: 'online'})
  await calls.xrpc('com.atproto.server.deactivateAccount', {token, body: {}})
  expect(await seenBy(reader)).toEqual(nothing)
})
