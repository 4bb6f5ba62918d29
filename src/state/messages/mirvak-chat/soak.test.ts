import {afterAll, afterEach, expect, test} from 'vitest'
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
const {MirvakConvoAgent} = await import('./agent')
const {outboxOf} = await import('./outbox')
const {expectSteady, openTalk, rowsOf, until, watch} = await import('./testing')

afterEach(() => {
  sandbox.faults.clear()
  resetAccountData()
})
afterAll(() => sandbox.close())

/** The same numbers for the same start. */
function createDice(start: number) {
  let state = start * 7919
  return () => {
    state = (state * 48271) % 2147483647
    return state / 2147483647
  }
}

const pause = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

test.each([
  ['amina', 'hafsa', 1000],
  ['mehdi', 'anas', 1013],
  ['zineb', 'rachid', 1026],
  ['driss', 'sami', 7039],
  ['leila', 'omar', 7052],
  ['soukaina', 'hicham', 7065],
  ['brahim', 'nour', 7078],
  ['meryem', 'tarik', 1091],
  ['amina', 'hafsa', 1104],
  ['mehdi', 'anas', 1117],
  ['zineb', 'rachid', 1130],
  ['driss', 'sami', 7143],
  ['leila', 'omar', 7156],
  ['soukaina', 'hicham', 7169],
  ['brahim', 'nour', 7182],
  ['meryem', 'tarik', 1195],
  ['amina', 'hafsa', 1208],
  ['mehdi', 'anas', 1221],
  ['zineb', 'rachid', 1234],
  ['driss', 'sami', 7247],
  ['leila', 'omar', 7260],
  ['soukaina', 'hicham', 7273],
  ['brahim', 'nour', 7286],
  ['meryem', 'tarik', 1299],
  ['amina', 'hafsa', 1312],
  ['mehdi', 'anas', 1325],
  ['zineb', 'rachid', 1338],
  ['driss', 'sami', 7351],
  ['leila', 'omar', 7364],
  ['soukaina', 'hicham', 7377],
  ['brahim', 'nour', 7390],
  ['meryem', 'tarik', 1403],
  ['amina', 'hafsa', 1416],
  ['mehdi', 'anas', 1429],
  ['zineb', 'rachid', 1442],
  ['driss', 'sami', 7455],
  ['leila', 'omar', 7468],
  ['soukaina', 'hicham', 7481],
  ['brahim', 'nour', 7494],
  ['meryem', 'tarik', 1507],
  ['amina', 'hafsa', 1520],
  ['mehdi', 'anas', 1533],
  ['zineb', 'rachid', 1546],
  ['driss', 'sami', 7559],
  ['leila', 'omar', 7572],
  ['soukaina', 'hicham', 7585],
  ['brahim', 'nour', 7598],
  ['meryem', 'tarik', 1611],
])(
  'whatever the connection does, what %s writes arrives once, in order, and moves nowhere',
  async (one, other, start) => {
    const dice = createDice(start)
    const talk = await openTalk(calls, one, other)
    await talk.start()
    const {id: convoId, me: userDid, them} = talk
    const open = async (prefetchedData?: ReturnType<typeof agent.keep>) => {
      const next = new MirvakConvoAgent({
        convoId,
        userDid,
        memberDids: [userDid, them],
        prefetchedData,
      })
      await next.init()
      return next
    }
    let agent: InstanceType<typeof MirvakConvoAgent> = await open()
    let seen = watch(agent)

    let now = ''
  const trouble: [share: number, run: () => unknown][] = [
      [0.2, () => sandbox.faults.next(talk.messages, {lose: true, method: 'POST'})],
      [0.2, () => sandbox.faults.next(talk.messages, {drop: true, method: 'POST'})],
      [0.1, () => sandbox.faults.next(talk.messages, {delayMs: 100, method: 'POST'})],
      [0.1, () => sandbox.realtime.cut(userDid)],
      // Theirs can meet with the trouble, too.
      [0.1, () => talk.theySay('And you?').catch(() => undefined)],
      [
        0.1,
        async () => {
          expectSteady(seen)
          const kept = agent.keep()
        log.push(`leave before ${now} kept ${kept?.messages.map(m => m.text)} unsent ${outboxOf(userDid).of(convoId).map(o => o.copy.text + o.copy.isFailed)}`)
          agent.destroy()
          if (dice() < 0.5) await talk.start()
          agent = await open(dice() < 0.5 ? kept : undefined)
          log.push(`opened, socket ${getMirvakWebSocketClient().isConnected()} rows ${rowsOf(agent)}`)
        seen = watch(agent)
        },
      ],
    ]
    const log: string[] = []

  const written = Array.from({length: 30}, (_, index) => `${index}`)
    for (const text of written) {
    now = text

      let left = dice()
      for (const [share, run] of trouble) {
        if (left >= 0 && left < share) await run()
        left -= share
      }
      agent.sendMessage(text)
      await pause(dice() * 60)
    }

    sandbox.faults.clear()
    await until(() => getMirvakWebSocketClient().isConnected())
    await until(async () => {
      await outboxOf(userDid).resendFailed()
      return !outboxOf(userDid).of(convoId).length
    })
    const stored = await talk.stored()
    const ofMine = (texts: string[]) => texts.filter(text => text !== 'And you?')
    expect(ofMine(stored)).toEqual(written)
    await until(() => rowsOf(agent).length === stored.length)
    if (ofMine(rowsOf(agent)).join() !== written.join()) {
      const m = Reflect.get(agent, 'messages')
      const shown = m.inOrder([])
      console.log('DBG', start, shown.map((x: any) => [x.text, x.createdAt.slice(17), m.places.get(x.id)?.slice(17), x.clientId?.slice(8, 21)].join(' ')).join(' | '))
      console.log('LOG', log.join(' ; '))
    }
    expect(ofMine(rowsOf(agent))).toEqual(written)
    expectSteady(seen)
    agent.destroy()
  },
  40_000,
)
