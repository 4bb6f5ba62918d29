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
const {getMirvakWebSocketClient} = await import('@/lib/api/mirvak/socket')
const {getMirvakExtensions} = await import('@/lib/messages/view')
const {MirvakConvoAgent} = await import('./agent')
const {outboxOf} = await import('./outbox')
const {tellRefusal} = await import('./refusals')
const {openTalk, rowsOf, until} = await import('./testing')

type Talk = Awaited<ReturnType<typeof openTalk>>
type Agent = InstanceType<typeof MirvakConvoAgent>

const told: string[] = []
const open: Agent[] = []

beforeEach(() => {
  told.length = 0
  tellRefusal.fill(error => void told.push((error as Error).message))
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

/** Every list of rows that somebody would have seen. */
function watch(agent: Agent) {
  const seen: string[][] = []
  agent.subscribe(() => seen.push(agent.getSnapshot().items.map(({key}) => key)))
  return seen
}

/** Rows come, but none ever changes its place among the others. */
function expectSteady(seen: string[][]) {
  for (const [index, rows] of seen.entries()) {
    const before = seen[index - 1]?.filter(key => rows.includes(key)) ?? []
    expect(rows.filter(key => before.includes(key))).toEqual(before)
    expect(new Set(rows).size).toBe(rows.length)
  }
}

const asked = (path: string, method: string) =>
  sandbox.requests.filter(one => one.path.startsWith(path) && one.method === method).length


test.each([11, 12, 13, 14, 15, 16, 17, 18, 21, 22, 23, 24, 25, 26, 27, 28])('chaos %i', async seed => {
  let state = seed * 7919
  const random = () => (state = (state * 48271) % 2147483647) / 2147483647
  const pairs = [['amina','hafsa'],['mehdi','anas'],['zineb','rachid'],['driss','sami'],['leila','omar'],['soukaina','hicham'],['brahim','nour'],['meryem','tarik']]
  const [one, other] = pairs[(seed % 10) - 1]
  const talk = await openTalk(calls, one, other)
  await talk.start()
  let agent = await opened(talk)
  let seen = watch(agent)
  const written: string[] = []
  for (let i = 0; i < 30; i++) {
    const dice = random()
    if (dice < 0.2) sandbox.faults.next(talk.messages, {lose: true, method: 'POST'})
    else if (dice < 0.4) sandbox.faults.next(talk.messages, {drop: true, method: 'POST'})
    else if (dice < 0.5) sandbox.faults.next(talk.messages, {delayMs: 100, method: 'POST'})
    else if (dice < 0.6) sandbox.realtime.cut(talk.me)
    else if (dice < 0.65) void agent.fetchMessageHistory()
    else if (dice < 0.75) await talk.theySay(`theirs ${i}`).catch(() => {})
    else if (dice < 0.82) {
      expectSteady(seen)
      const kept = agent.keep()
      agent.destroy()
      if (random() < 0.4) await talk.start()
      agent = agentOf(talk, random() < 0.5 ? {prefetchedData: kept} : {})
      const opening = agent.init()
      seen = watch(agent)
      await opening
      if (agent.getSnapshot().status === 'error') console.log('ERR', agent.getSnapshot().error)
    }
    agent.sendMessage(`m${i}`)
    written.push(`m${i}`)
    await new Promise(resolve => setTimeout(resolve, random() * 60))
  }
  sandbox.faults.clear()
  await until(() => getMirvakWebSocketClient().isConnected(), 10000)
  for (let k = 0; k < 6 && outboxOf(talk.me).of(talk.id).length; k++) {
    await new Promise(resolve => setTimeout(resolve, 600))
    const waiting = outboxOf(talk.me).of(talk.id).map(({copy, failure}) => `${copy.text} ${copy.isFailed} ${failure}`)
    if (k === 4) console.log('WAITS', seed, waiting, (outboxOf(talk.me) as any).attempts)
    if (k > 2) await outboxOf(talk.me).resendFailed()
  }
  const mine = (await talk.stored()).filter(text => text.startsWith('m'))
  expect(mine).toEqual(written)
  await until(() => !rowsOf(agent).some(row => row.endsWith(')')))
  expect(rowsOf(agent).filter(text => text.startsWith('m'))).toEqual(written)
  await until(async () => rowsOf(agent).length === (await talk.stored()).length, 3000).catch(() => {})
  expect([...rowsOf(agent)].sort()).toEqual([...(await talk.stored())].sort())
  expectSteady(seen)
}, 40000)
