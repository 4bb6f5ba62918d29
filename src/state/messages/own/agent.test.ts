import {i18n} from '@lingui/core'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {WebSocket} from '../../../../sandbox/http/ws'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0})
const calls = callsTo(sandbox)
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
// This document's own takes its events for somebody else's.
globalThis.WebSocket = WebSocket as never

const {resetAccountData} = await import('@/base/account-scope')
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {getMirvakWebSocketClient} = await import('@/lib/api/mirvak/socket')
const {getMirvakExtensions} = await import('@/lib/messages/view')
const {MirvakConvoAgent} = await import('./agent')
const {outboxOf} = await import('./outbox')
const {tellRefusal, tellUnsent} = await import('./refusals')
const {expectSteady, openTalk, rowsOf, until, watch} = await import('./testing')

type Talk = Awaited<ReturnType<typeof openTalk>>
type Agent = InstanceType<typeof MirvakConvoAgent>

i18n.loadAndActivate({locale: 'en', messages: {}})
const told: string[] = []
const open: Agent[] = []

beforeEach(() => {
  told.length = 0
  tellRefusal.fill((error, text) => void told.push(text ?? (error as Error).message))
})
afterEach(() => {
  for (const agent of open.splice(0)) agent.destroy()
  vi.useRealTimers()
  sandbox.faults.clear()
  resetAccountData()
})
afterAll(() => sandbox.close())

function agentOf({id, me, them}: Talk, more = {}) {
  const agent = new MirvakConvoAgent({convoId: id, userDid: me, memberDids: [me, them], ...more})
  open.push(agent)
  return agent
}

async function opened(talk: Talk) {
  const agent = agentOf(talk)
  await agent.init()
  expect(agent.getSnapshot().status).toBe('ready')
  return agent
}

const asked = (path: string, method: string) =>
  sandbox.requests.filter(one => one.path.startsWith(path) && one.method === method).length

test('what is written stands at once and stays where it is; then it is read and answered', async () => {
  const talk = await openTalk(calls, 'amina', 'hafsa')
  await talk.start()
  await talk.theySay('Is Friday still on?')
  const agent = await opened(talk)
  const seen = watch(agent)
  for (const text of ['Yes', 'at eight', 'bring a chair']) agent.sendMessage(text)
  expect(rowsOf(agent)).toEqual([
    'Is Friday still on?',
    'Yes (sending)',
    'at eight (sending)',
    'bring a chair (sending)',
  ])
  await until(() => rowsOf(agent).at(-1) === 'bring a chair')
  expect(await talk.stored()).toEqual(['Is Friday still on?', 'Yes', 'at eight', 'bring a chair'])
  await talk.theyAsk(`/convo/${talk.id}/read`, {})
  const isRead = () => {
    const last = agent.getSnapshot().items.at(-1)
    return last?.type === 'message' && getMirvakExtensions(last.message)?.receipts.length
  }
  await until(isRead)
  await talk.theySay('Which one?')
  await until(() => rowsOf(agent).at(-1) === 'Which one?')
  await until(async () => (await talk.ask(`/convo/${talk.id}`)).unreadCount === 0)
  expectSteady(seen)
})

test.each([-3_600_000, 3_600_000])('a clock that is off by %i ms moves no message', async off => {
  const talk = await openTalk(calls, 'mehdi', off < 0 ? 'anas' : 'ilyas')
  await talk.start()
  await talk.theySay('Hello')
  const agent = await opened(talk)
  vi.useFakeTimers({toFake: ['Date'], now: Date.now() + off})
  const seen = watch(agent)
  agent.sendMessage('One')
  agent.sendMessage('Two')
  await until(() => rowsOf(agent).at(-1) === 'Two')
  await talk.theySay('Three')
  await until(() => rowsOf(agent).includes('Three'))
  expect(rowsOf(agent)).toEqual(['Hello', 'One', 'Two', 'Three'])
  expectSteady(seen)
})

test('when only the answer is lost the message still stands once, on both phones', async () => {
  const talk = await openTalk(calls, 'zineb', 'rachid')
  await talk.start()
  const agent = await opened(talk)
  sandbox.faults.next(talk.messages, {lose: true, method: 'POST'})
  agent.sendMessage('Bring a tent')
  await until(() => rowsOf(agent)[0] === 'Bring a tent')
  // The socket told of it, so nothing is left to send.
  expect(outboxOf(talk.me).of(talk.id)).toEqual([])

  getMirvakWebSocketClient().disconnect()
  sandbox.faults.next(talk.messages, {lose: true, method: 'POST'})
  agent.sendMessage('and a hat')
  await until(() => rowsOf(agent)[1] === 'and a hat (failed)')
  outboxOf(talk.me).retry(outboxOf(talk.me).of(talk.id)[0].copy.id)
  await until(() => rowsOf(agent)[1] === 'and a hat')
  expect(await talk.stored()).toEqual(['Bring a tent', 'and a hat'])
})

test('a service in trouble leaves the message with its retry; one that refuses says why, once', async () => {
  const talk = await openTalk(calls, 'driss', 'sami')
  await talk.start()
  const agent = await opened(talk)
  sandbox.faults.next(talk.messages, {status: 503, method: 'POST'})
  agent.sendMessage('Blue paint')
  await until(() => rowsOf(agent)[0] === 'Blue paint (failed)')
  const [item] = agent.getSnapshot().items
  if (item.type === 'pending-message') item.retry?.()
  expect(rowsOf(agent)).toEqual(['Blue paint (sending)'])
  await until(() => rowsOf(agent)[0] === 'Blue paint')

  const reason = 'You can’t write to this person'
  const body = {success: false, error: {message: reason}}
  sandbox.faults.next(talk.messages, {status: 200, body, method: 'POST'})
  agent.sendMessage('Red paint')
  await until(() => told.length)
  await outboxOf(talk.me).resendFailed()
  expect(told).toEqual([reason])
  expect(rowsOf(agent)).toEqual(['Blue paint', 'Red paint (failed)'])
  expect(asked(talk.messages, 'POST')).toBe(3)
})

test('after four attempts only its sender sends a message again', async () => {
  const talk = await openTalk(calls, 'nour', 'hicham')
  await talk.start()
  const agent = await opened(talk)
  sandbox.faults.next(talk.messages, {status: 503, method: 'POST', times: 4})
  agent.sendMessage('Hello')
  await until(() => rowsOf(agent)[0] === 'Hello (failed)')
  for (let pass = 0; pass < 5; pass++) await outboxOf(talk.me).resendFailed()
  expect(asked(talk.messages, 'POST')).toBe(4)
  agent.retryFailedMessage(outboxOf(talk.me).of(talk.id)[0].copy.id)
  await until(() => rowsOf(agent)[0] === 'Hello')
})

test('however often a chat is opened in a tunnel, what was written there goes out after it', async () => {
  const talk = await openTalk(calls, 'nour', 'salma')
  await talk.start({isOnline: false})
  sandbox.faults.next(talk.messages, {drop: true, method: 'POST', times: 99})
  const agent = await opened(talk)
  agent.sendMessage('Under the hill')
  await until(() => rowsOf(agent)[0] === 'Under the hill (failed)')
  for (let visit = 0; visit < 5; visit++) await outboxOf(talk.me).resendFailed()
  sandbox.faults.clear()
  await outboxOf(talk.me).resendFailed()
  expect(rowsOf(agent)).toEqual(['Under the hill'])
})

test('out of a tunnel: what was written goes out in order, what was missed is there', async () => {
  const talk = await openTalk(calls, 'soukaina', 'hicham')
  await talk.start()
  await talk.theySay('Before')
  const agent = await opened(talk)
  const {id: edited} = await talk.theySay('Tea')
  await until(() => rowsOf(agent).length === 2)

  sandbox.faults.next(talk.messages, {drop: true, times: 3, method: 'POST'})
  sandbox.realtime.cut(talk.me)
  await until(() => !getMirvakWebSocketClient().isConnected())
  agent.sendMessage('First')
  agent.sendMessage('Second')
  await until(() => rowsOf(agent).at(-1) === 'Second (failed)')
  sandbox.faults.clear()
  await talk.theyAsk(`/messages/${talk.id}/${edited}`, {text: 'Coffee'}, 'PATCH')
  for (let count = 0; count < 60; count++) await talk.theySay(`Missed ${count}`)

  const before = asked(talk.messages, 'GET')
  await until(() => getMirvakWebSocketClient().isConnected())
  // A message that comes before the gap is filled must not hide it.
  await talk.theySay('Live')
  await until(() => rowsOf(agent).length === 65 && !rowsOf(agent).some(row => row.endsWith(')')))
  expect(rowsOf(agent).slice(0, 4)).toEqual(['Before', 'Coffee', 'First', 'Second'])
  expect(asked(talk.messages, 'GET') - before).toBe(2)
  const stored = await talk.stored()
  expect(stored.filter(text => ['First', 'Second'].includes(text))).toEqual(['First', 'Second'])
})

test('after a short tunnel the connection is the same, and what failed in it goes out', async () => {
  const talk = await openTalk(calls, 'omar', 'hafsa')
  await talk.start()
  const agent = await opened(talk)
  sandbox.faults.next(talk.messages, {drop: true, method: 'POST'})
  agent.sendMessage('Nearly there')
  await until(() => rowsOf(agent)[0] === 'Nearly there (failed)')
  // The server's next sign of life.
  Reflect.get(getMirvakWebSocketClient(), 'socket').io.emitReserved('ping')
  await until(() => rowsOf(agent)[0] === 'Nearly there')
})

test('who was told that a message waits hears once that it was not sent', async () => {
  const talk = await openTalk(calls, 'driss', 'hafsa')
  await talk.start()
  const unsent: string[] = []
  const stop = tellUnsent.fill(id => void unsent.push(id))
  const agent = await opened(talk)
  sandbox.faults.next(talk.messages, {drop: true, method: 'POST'})
  agent.sendMessage('I come at seven')
  await until(() => rowsOf(agent)[0] === 'I come at seven (failed)')
  expect(unsent).toEqual([])
  sandbox.faults.next(talk.messages, {status: 503, method: 'POST', times: 2})
  for (let pass = 0; pass < 2; pass++) await outboxOf(talk.me).resendFailed()
  expect(unsent).toEqual([talk.id])
  stop()
})

test('what the app took along when it was closed goes out by itself, in order, once', async () => {
  const talk = await openTalk(calls, 'brahim', 'nour')
  await talk.start()
  const agent = await opened(talk)
  sandbox.faults.next(talk.messages, {drop: true, times: 9, method: 'POST'})
  agent.sendMessage('First')
  agent.sendMessage('Second')
  agent.destroy()
  await talk.start({isOnline: false})
  sandbox.faults.clear()
  await outboxOf(talk.me).resendFailed()
  expect(await talk.stored()).toEqual(['First', 'Second'])
  expect(outboxOf(talk.me).of(talk.id)).toEqual([])
})

test('a later word doesn’t overtake one that found no way out', async () => {
  const talk = await openTalk(calls, 'leila', 'omar')
  await talk.start()
  const agent = await opened(talk)
  sandbox.faults.next(talk.messages, {drop: true, method: 'POST'})
  agent.sendMessage('Shall we?')
  await until(() => rowsOf(agent)[0] === 'Shall we? (failed)')
  agent.sendMessage('At nine')
  await until(() => rowsOf(agent).at(-1) === 'At nine')
  expect(await talk.stored()).toEqual(['Shall we?', 'At nine'])
})

test('who leaves before it has loaded has neither joined nor read it', async () => {
  const first = await openTalk(calls, 'amina', 'leila')
  const second = await openTalk(calls, 'amina', 'omar')
  await second.start()
  await first.theySay('Unread')
  const held = sandbox.faults.hold(first.messages, {method: 'GET'})
  const left = agentOf(first)
  const loading = left.init()
  await held.arrived
  left.destroy()
  await opened(second)
  held.letGo()
  await loading
  left.resume()
  expect(getMirvakWebSocketClient().activeConversationId).toBe(second.id)
  expect((await first.ask(`/convo/${first.id}`)).unreadCount).toBe(1)
})

test('a message that comes while the first page loads shows once', async () => {
  const talk = await openTalk(calls, 'meryem', 'tarik')
  await talk.start()
  const held = sandbox.faults.hold(talk.messages, {method: 'GET'})
  const agent = agentOf(talk)
  const loading = agent.init()
  await held.arrived
  await talk.theySay('Late')
  await new Promise(resolve => setTimeout(resolve, 100))
  held.letGo()
  await loading
  expect(rowsOf(agent)).toEqual(['Late'])
})

test('one that could not be opened opens by itself when the connection is back', async () => {
  const talk = await openTalk(calls, 'leila', 'hafsa')
  await talk.start()
  await talk.theySay('Still here')
  sandbox.faults.next(talk.messages, {drop: true, method: 'GET'})
  const agent = agentOf(talk)
  await agent.init()
  expect(agent.getSnapshot()).toMatchObject({
    status: 'error',
    error: {code: 'initFailed'},
    items: [],
  })
  sandbox.realtime.cut(talk.me)
  await until(() => rowsOf(agent)[0] === 'Still here')
})

test('only members of the conversation are seen typing in it, or online', async () => {
  const talk = await openTalk(calls, 'amina', 'hicham')
  await talk.start()
  const agent = await opened(talk)
  const hear = (event: string, payload: object) => sandbox.realtime.emit(talk.me, event, payload)
  const typing = {conversationId: talk.id, isTyping: true}
  const stranger = 'did:plc:stranger'
  hear('typing', {...typing, did: stranger})
  hear('typing', {...typing, did: talk.them, conversationId: 'another'})
  hear('chat:presence', {did: stranger, status: 'online'})
  hear('chat:presence', {did: talk.them, status: 'online', lastActiveAt: null})
  await until(() => agent.getSnapshot().presence[talk.them])
  expect(agent.getSnapshot()).toMatchObject({typingUsers: [], presence: {[talk.them]: 'online'}})
  expect(agent.getSnapshot().presence).not.toHaveProperty(stranger)
  hear('typing', {...typing, did: talk.them})
  await until(() => agent.getSnapshot().typingUsers[0] === talk.them)
  await talk.theySay('Done')
  await until(() => rowsOf(agent)[0] === 'Done')
  expect(agent.getSnapshot().typingUsers).toEqual([])
})

test('an odd word on the line leaves the conversation as it stands', async () => {
  const talk = await openTalk(calls, 'zineb', 'houda')
  await talk.start()
  const agent = await opened(talk)
  const hear = (event: string, payload: unknown) =>
    sandbox.realtime.emit(talk.me, event, payload as object)
  const whole = {id: 'm1', conversationId: talk.id, sender: {did: talk.them}, text: 'Odd'}
  for (const message of [null, 5, {...whole, sender: null}, {...whole, createdAt: 'soon'}]) {
    for (const event of ['chat:message', 'chat:changed']) {
      hear(event, {conversationId: talk.id, message})
    }
  }
  for (const event of ['chat:read', 'typing', 'chat:presence']) hear(event, null)
  const createdAt = new Date().toISOString()
  const message = {...whole, text: 'Plain', createdAt, reactions: {'👍': null}, receipts: [null]}
  hear('chat:message', {conversationId: talk.id, message})
  await until(() => rowsOf(agent).includes('Plain'))
  expect(rowsOf(agent)).toEqual(['Plain'])
})

test('a change that fails takes back itself and nothing else', async () => {
  const talk = await openTalk(calls, 'hicham', 'houda')
  await talk.start()
  const {id} = await talk.ask(`/messages/${talk.id}`, {text: 'The door'})
  const agent = await opened(talk)
  const reactions = () => {
    const [item] = agent.getSnapshot().items
    return item.type === 'message' && getMirvakExtensions(item.message)?.reactionsMap
  }
  await Promise.all([agent.addReaction(id, '👏'), agent.addReaction(id, '👏')])
  expect(reactions()).toEqual({'👏': [talk.me]})

  const path = `/api/v1/chat/reactions/${id}`
  sandbox.faults.next(path, {status: 503, method: 'POST'})
  expect(await Promise.all([agent.addReaction(id, '😂'), agent.addReaction(id, '❤️')])).toEqual([
    false,
    true,
  ])
  expect(reactions()).toEqual({'👏': [talk.me], '❤️': [talk.me]})
  const lost = sandbox.faults.hold(path, {lose: true, method: 'DELETE'})
  const removal = agent.removeReaction(id, '👏')
  await lost.arrived
  await new Promise(resolve => setTimeout(resolve, 100))
  lost.letGo()
  expect(await removal).toBe(true)
  expect(reactions()).toEqual({'❤️': [talk.me]})

  const held = sandbox.faults.hold(`${talk.messages}/${id}`, {status: 503, method: 'PATCH'})
  const edit = agent.editMessage(id, 'The gate')
  expect(rowsOf(agent)).toEqual(['The gate'])
  await held.arrived
  held.letGo()
  expect(await edit).toBe(false)
  expect(rowsOf(agent)).toEqual(['The door'])
  sandbox.faults.next(`${talk.messages}/${id}`, {status: 503, method: 'DELETE', times: 2})
  await agent.deleteMessage(id, true)
  await agent.deleteMessage(id, false)
  expect(rowsOf(agent)).toEqual(['The door'])
  expect(told).toHaveLength(3)
  await agent.deleteMessage(id, false)
  expect(rowsOf(agent)).toEqual([])
})

test('a deletion that fails is told to who has left the page, too', async () => {
  const talk = await openTalk(calls, 'driss', 'houda')
  await talk.start()
  const {id} = await talk.ask(`/messages/${talk.id}`, {text: 'Not for you'})
  const agent = await opened(talk)
  const held = sandbox.faults.hold(`${talk.messages}/${id}`, {status: 503, method: 'DELETE'})
  const deletion = agent.deleteMessage(id, true)
  await held.arrived
  agent.destroy()
  held.letGo()
  await deletion
  expect(told).toEqual(['The message could not be deleted.'])
})

test('an answer quotes what its message says by now, and nothing of what was deleted', async () => {
  const talk = await openTalk(calls, 'tarik', 'salma')
  await talk.start()
  const {id} = await talk.theySay('The code is 4711')
  await talk.ask(`/messages/${talk.id}`, {text: 'Thanks', replyToId: id})
  const agent = await opened(talk)
  const quoted = () => {
    const answer = agent.getSnapshot().items.at(-1)
    return answer?.type === 'message' && getMirvakExtensions(answer.message)?.replyTo?.text
  }
  expect(quoted()).toBe('The code is 4711')
  await talk.theyAsk(`/messages/${talk.id}/${id}`, {text: 'The code is 4712'}, 'PATCH')
  await until(() => quoted() === 'The code is 4712')
  await talk.theyAsk(`/messages/${talk.id}/${id}?forEveryone=true`, undefined, 'DELETE')
  await until(() => quoted() === null)
})

test('what was written while nothing came through is read once it is there', async () => {
  const talk = await openTalk(calls, 'omar', 'leila')
  await talk.start()
  const agent = await opened(talk)
  getMirvakWebSocketClient().disconnect()
  await talk.theySay('Missed')
  getMirvakWebSocketClient().connect(talk.me, getMirvakApiClient().getJwtToken()!)
  await until(() => rowsOf(agent)[0] === 'Missed')
  await until(async () => (await talk.ask(`/convo/${talk.id}`)).unreadCount === 0)
})

test('older pages come one at a time; who returns finds everything as it was', async () => {
  const talk = await openTalk(calls, 'amina', 'salma', false)
  await talk.start()
  const agent = await opened(talk)
  expect(rowsOf(agent)).toHaveLength(50)
  sandbox.faults.next(talk.messages, {status: 200, body: {success: false}, method: 'GET'})
  await agent.fetchMessageHistory()
  await Promise.all([agent.fetchMessageHistory(), agent.fetchMessageHistory()])
  expect(rowsOf(agent)).toHaveLength(100)
  agent.sendMessage('Back soon')
  await until(() => rowsOf(agent).at(-1) === 'Back soon')
  const before = rowsOf(agent)
  const prefetchedData = agent.keep()
  agent.destroy()
  await talk.theySay('Good')
  const again = agentOf(talk, {prefetchedData})
  void again.init()
  expect(rowsOf(again)).toEqual(before)
  await until(() => rowsOf(again).at(-1) === 'Good')
  expect(rowsOf(again)).toEqual([...before, 'Good'])
})
