import {afterAll, afterEach, beforeAll, expect, test, vi} from 'vitest'
import {Agent} from '@/atproto/agent'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'
import {CHAT_DID} from '../../../../sandbox/world/identities'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {resetAccountData} = await import('@/base/account-scope')
const {MessagesEventBus} = await import('../events/bus')
const {forgetUnsent, readUnsent} = await import('../unsent')
const {readWire} = await import('@/lib/api/mirvak/wire')
const {tellUnsent} = await import('../own/refusals')
const {Convo} = await import('./convo')

const SEND = 'chat.zudi.convo.sendMessage'
const SEND_ALL = 'chat.zudi.convo.sendMessageBatch'
const calls = callsTo(sandbox)

async function agentOf(name: string) {
  const {host} = sandbox.accounts[name]
  const service = sandbox.settings[host === 'own' ? 'MIRVAK_SERVICE' : 'ZUDI_SERVICE']
  const agent = new Agent({service: String(service)})
  agent.session = await calls.signIn(name)
  return agent
}

const options = {headers: {'atproto-proxy': `${CHAT_DID}#zudi_chat`}}
let amina: Agent
let lea: Agent
let convoId: string
const open: {close(): void}[] = []

beforeAll(async () => {
  amina = await agentOf('amina')
  lea = await agentOf('lea')
  const members = [sandbox.accounts.lea.did]
  const {data} = await amina.call('chat.zudi.convo.getConvoForMembers', {members}, options)
  convoId = data.convo.id
})
afterEach(() => {
  for (const one of open.splice(0)) one.close()
  sandbox.faults.clear()
  forgetUnsent(sandbox.accounts.amina.did)
  resetAccountData()
})
afterAll(() => sandbox.close())

const until = (check: () => unknown) =>
  vi.waitFor(
    () => {
      if (!check()) throw new Error('Not yet')
    },
    {timeout: 8000, interval: 10},
  )

type Rows = ReturnType<InstanceType<typeof Convo>['getSnapshot']>['items']

/** As people see them: text, and what is wrong with it. */
const textsOf = (items: Rows) =>
  items.map(item => {
    if (item.type === 'error') return item.code
    if (item.type === 'deleted-message') return 'deleted'
    const mark = item.type === 'message' ? '' : item.failed ? ' (failed)' : ' (sending)'
    return item.message.text + mark
  })

function openConvo({isHeard = true} = {}) {
  const events = new MessagesEventBus({agent: amina, isAtRest: !isHeard})
  events.requestPollInterval(30)
  const convo = new Convo({convoId, agent: amina, events})
  const seen: string[][] = []
  convo.subscribe(() => seen.push(convo.getSnapshot().items.map(({key}) => key)))
  const end = {
    close() {
      convo.close()
      events.suspend()
    },
  }
  open.push(end)
  convo.init()
  const rows = () => convo.getSnapshot().items
  return {
    ...end,
    convo,
    events,
    seen,
    rows,
    get now() {
      return convo.getSnapshot()
    },
    last: (count: number) => textsOf(rows()).slice(-count),
    say: (text: string) => convo.sendMessage({text}),
    at: (text: string) =>
      rows().find(
        item => item.type !== 'error' && 'text' in item.message && item.message.text === text,
      ),
    ready: () => until(() => convo.getSnapshot().status === 'ready' && events.getLatestRev()),
  }
}

async function openTalk() {
  const talk = openConvo()
  await talk.ready()
  await talk.convo.fetchMessageHistory()
  return talk
}

/** Rows come, but none ever changes its place among the others. */
function expectSteady(seen: string[][]) {
  for (const [index, rows] of seen.entries()) {
    const before = seen[index - 1]?.filter(key => rows.includes(key)) ?? []
    expect(rows.filter(key => before.includes(key))).toEqual(before)
    expect(new Set(rows).size).toBe(rows.length)
  }
}

const leaSays = async (text: string) =>
  (await lea.call('chat.zudi.convo.sendMessage', {convoId, message: {text}}, options)).data

async function stored(): Promise<string[]> {
  const {data} = await lea.call('chat.zudi.convo.getMessages', {convoId, limit: 100}, options)
  return data.messages.map(message => ('text' in message ? message.text : '')).toReversed()
}

test('what is written stands at once, goes out in order, and never moves', async () => {
  const talk = await openTalk()
  for (const text of ['one', 'two', 'three']) talk.say(text)
  talk.say('  ')
  expect(talk.last(3)).toEqual(['one (sending)', 'two (sending)', 'three (sending)'])
  const keys = talk.rows().map(({key}) => key)
  await leaSays('Oui ?')
  await until(() => talk.rows().every(({type}) => type === 'message') && talk.at('Oui ?'))
  expect(talk.rows().flatMap(({key}) => (keys.includes(key) ? key : []))).toEqual(keys)
  expect((await stored()).filter(text => /one|two|three/.test(text))).toEqual([
    'one',
    'two',
    'three',
  ])
  expectSteady(talk.seen)
})

test('one retry sends all that found no way out, and what is written meanwhile once', async () => {
  const talk = await openTalk()
  sandbox.faults.next(SEND, {status: 503})
  for (const text of ['tunnel 1', 'tunnel 2']) talk.say(text)
  await until(() => talk.last(2).join() === 'tunnel 1 (failed),tunnel 2 (failed)')
  const batch = sandbox.faults.hold(SEND_ALL)
  const [first] = talk.rows().slice(-2)
  if (first.type === 'pending-message') first.retry?.()
  await batch.arrived
  talk.say('tunnel 3')
  batch.letGo()
  await until(() => talk.last(3).join() === 'tunnel 1,tunnel 2,tunnel 3')
  expect((await stored()).slice(-3)).toEqual(['tunnel 1', 'tunnel 2', 'tunnel 3'])
  expectSteady(talk.seen)
})

test('a message whose answer was lost is known again when the log tells of it', async () => {
  const talk = await openTalk()
  sandbox.faults.next(SEND, {lose: true})
  talk.say('same words')
  talk.say('same words')
  await until(() => talk.last(2).join().startsWith('same words,same words'))
  // The second one was never tried, and waits for its sender.
  const last = talk.rows().at(-1)
  if (last?.type === 'pending-message') last.retry?.()
  await until(() => talk.last(2).join() === 'same words,same words')
  expect((await stored()).filter(text => text === 'same words')).toHaveLength(2)
  expectSteady(talk.seen)
})

test('what could not be sent is there again in the next run, and waits for its writer', async () => {
  const talk = await openTalk()
  sandbox.faults.next(SEND, {status: 503})
  talk.say('kept')
  talk.say('dropped')
  await until(() => talk.last(1)[0] === 'dropped (failed)')
  talk.close()
  resetAccountData()

  const again = await openTalk()
  expect(again.last(2)).toEqual(['kept (failed)', 'dropped (failed)'])
  const [kept, dropped] = again.rows().slice(-2)
  if (dropped.type === 'pending-message') dropped.remove?.()
  again.say('new')
  await until(() => again.at('new')?.type === 'message')
  expect(again.last(1)).toEqual(['kept (failed)'])
  if (kept.type === 'pending-message') kept.retry?.()
  await until(() => again.last(1)[0] === 'kept')
  again.close()
  resetAccountData()
  expect((await openTalk()).last(2)).toEqual(['new', 'kept'])
})

test('a conversation that is left sends on, and shows it once to who comes back', async () => {
  const talk = await openTalk()
  const sending = sandbox.faults.hold(SEND)
  talk.say('on my way')
  await sending.arrived
  talk.close()
  const again = openConvo()
  await again.ready()
  await again.convo.fetchMessageHistory()
  expect(again.last(1)[0]).toMatch(/^on my way/)
  sending.letGo()
  await until(() => again.at('on my way')?.type === 'message')
  expect(textsOf(again.rows()).filter(text => text.startsWith('on my way'))).toHaveLength(1)
})

test('what fails is told, also to a writer who has left, but not what the open page tells', async () => {
  const told: string[] = []
  const stop = tellUnsent.fill(id => void told.push(id))
  const talk = await openTalk()
  const sending = sandbox.faults.hold(SEND, {status: 500})
  talk.say('are you there?')
  await sending.arrived
  talk.close()
  sending.letGo()
  await until(() => told.length)
  const again = await openTalk()
  const body = {error: 'InvalidRequest', message: 'recipient has disabled incoming messages'}
  sandbox.faults.next(SEND, {status: 400, body})
  again.say('hello?')
  await until(() => again.last(1)[0] === 'hello? (failed)')
  expect(told).toEqual([convoId])
  stop()
})

test('what was under way when the account was left is not asked for again', async () => {
  const talk = await openTalk()
  const sending = sandbox.faults.hold(SEND)
  talk.say('see you')
  talk.say('later')
  await sending.arrived
  talk.close()
  resetAccountData()
  sending.letGo()
  await until(() => readUnsent(sandbox.accounts.amina.did, 'network', readWire).length === 1)
  expect((await openTalk()).last(2)).toEqual(['see you', 'later (failed)'])
})

test('a message that the service will not take holds up no other', async () => {
  const talk = await openTalk()
  talk.say('x'.repeat(1001))
  await until(() => talk.last(1)[0].endsWith('(failed)'))
  talk.say('short')
  await until(() => talk.at('short')?.type === 'message')
  expect(talk.last(1)[0]).toMatch(/^x+ \(failed\)$/)
})

test('whoever lets nobody write gets no second try; a disabled account writes nowhere', async () => {
  const talk = await openTalk()
  const events: unknown[] = []
  talk.convo.onEvent(event => events.push(event))
  const refuse = (message: string) =>
    sandbox.faults.next(SEND, {status: 400, body: {error: 'InvalidRequest', message}})
  const reason = 'recipient has disabled incoming messages'
  refuse(reason)
  talk.say('closed')
  await until(() => talk.last(1)[0] === 'closed (failed)')
  expect(talk.rows().at(-1)).toMatchObject({retry: undefined, remove: expect.any(Function)})

  expect(events.splice(0)).toEqual([{type: 'closed', reason}])
  refuse('block between recipient and sender')
  talk.say('blocked')
  await until(() => events.length)
  const {amina: me, lea: them} = sandbox.accounts
  expect(events).toEqual([{type: 'invalidate-block-state', accountDids: [me.did, them.did]}])

  refuse('Account is disabled')
  talk.say('disabled')
  await until(() => talk.now.status === 'disabled')
  expect(talk.now.sendMessage).toBeDefined()
})

test('what is said while the first page loads shows once, whoever tells it first', async () => {
  const talk = openConvo()
  await talk.ready()
  const page = sandbox.faults.hold('chat.zudi.convo.getMessages')
  const reading = talk.convo.fetchMessageHistory()
  await page.arrived
  await leaSays('meanwhile')
  await until(() => talk.at('meanwhile'))
  page.letGo()
  await reading
  await leaSays('after')
  await until(() => talk.last(2).join() === 'meanwhile,after')
  expect(textsOf(talk.rows()).filter(text => text === 'meanwhile')).toHaveLength(1)
})

test('what was said before the log could be followed is made up for', async () => {
  const talk = openConvo({isHeard: false})
  await until(() => talk.now.status === 'ready')
  await talk.convo.fetchMessageHistory()
  const before = talk.rows().length
  await leaSays('unheard 1')
  await leaSays('unheard 2')
  talk.events.resume()
  await until(() => talk.last(2).join() === 'unheard 1,unheard 2')
  expect(talk.rows()).toHaveLength(before + 2)
})

test('older pages come before what is there; a page that fails has its retry', async () => {
  const all = await stored()
  for (let index = all.length; index < 35; index++) await leaSays(`line ${index}`)
  const talk = await openTalk()
  expect(talk.rows()).toHaveLength(30)
  sandbox.faults.next('chat.zudi.convo.getMessages', {status: 500})
  await talk.convo.fetchMessageHistory()
  const [error] = talk.rows()
  expect(error).toMatchObject({type: 'error', code: 'historyFailed'})
  if (error.type === 'error') error.retry()
  await until(() => !talk.now.isFetchingHistory)
  expect(textsOf(talk.rows())).toEqual(await stored())
  await talk.convo.fetchMessageHistory()
  expect(talk.now.isFetchingHistory).toBe(false)
})

test('a reaction that fails takes back itself alone', async () => {
  const {id} = await leaSays('Regarde')
  const talk = await openTalk()
  const values = () => {
    const row = talk.at('Regarde')
    if (row?.type !== 'message') return 'gone'
    return (row.message.reactions ?? []).map(({value}) => value).join('')
  }
  const {convo} = talk
  sandbox.faults.next('chat.zudi.convo.addReaction', {status: 500, delayMs: 100})
  const failing = convo.addReaction(id, '👍')
  const working = convo.addReaction(id, '❤️')
  expect(values()).toBe('👍❤️')
  await expect(failing).rejects.toThrow()
  await working
  expect(values()).toBe('❤️')

  for (const value of ['1', '2', '3', '4']) await convo.addReaction(id, value)
  await expect(convo.addReaction(id, '5')).rejects.toThrow('Maximum reactions reached')
  sandbox.faults.next('chat.zudi.convo.removeReaction', {status: 500})
  await expect(convo.removeReaction(id, '1')).rejects.toThrow()
  expect(values()).toBe('❤️1234')

  // Deleted on another phone while a reaction is under way: it stays deleted.
  sandbox.faults.next('chat.zudi.convo.removeReaction', {status: 500, delayMs: 300})
  const late = convo.removeReaction(id, '2')
  await amina.call('chat.zudi.convo.deleteMessageForSelf', {convoId, messageId: id}, options)
  await until(() => values() === 'gone')
  await expect(late).rejects.toThrow()
  expect(values()).toBe('gone')
})

test('a deleted message goes at once, and is back when that fails', async () => {
  const {id} = await leaSays('Oublie')
  const talk = await openTalk()
  sandbox.faults.next('chat.zudi.convo.deleteMessageForSelf', {status: 500})
  const deleting = talk.convo.deleteMessage(id)
  expect(talk.at('Oublie')).toBeUndefined()
  await expect(deleting).rejects.toThrow()
  expect(talk.at('Oublie')).toBeDefined()
  await talk.convo.deleteMessage(id)
  await leaSays('Encore là ?')
  await until(() => talk.at('Encore là ?'))
  expect(talk.at('Oublie')).toBeUndefined()
})

test('a conversation that could not be read says so, and begins anew', async () => {
  sandbox.faults.next('chat.zudi.convo.getConvo', {status: 500})
  const talk = openConvo()
  await until(() => talk.now.status === 'error')
  expect(talk.now).toMatchObject({items: [], error: {code: 'initFailed'}})
  expect(talk.now.convo).toBeUndefined()
  talk.now.error?.retry()
  expect(talk.now.status).toBe('initializing')
  await until(() => talk.now.status === 'ready')
  expect(talk.now.recipients).toMatchObject([{did: sandbox.accounts.lea.did}])
})
