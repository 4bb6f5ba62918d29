/*
 * Drives one conversation agent against a sandbox server while sends are lost, dropped or delayed,
 * the socket is cut and the agent itself is replaced, then checks that the thirty texts are stored
 * and shown once and in order. Settings and WebSocket are put on globalThis first, and the modules
 * under test are imported dynamically after that, so they find both in place when they load.
 */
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
  // Must not be zero, or each draw would be zero. A start of 35 gives 277165, then 494129833, so
  // the first draw is about 0.23. The products stay well below 2^53 and are therefore exact.
  let state = start * 7919
  return () => {
    state = (state * 48271) % 2147483647
    return state / 2147483647
  }
}

const pause = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

test.each([
  ['amina', 'hafsa', 35],
  ['mehdi', 'anas', 12],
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
          // The old record has to be checked here, since seen is about to point at the new
          // agent's.
          expectSteady(seen)
          const kept = agent.keep()
          agent.destroy()
          if (dice() < 0.5) await talk.start()
          agent = await open(dice() < 0.5 ? kept : undefined)
          seen = watch(agent)
        },
      ],
    ]
    const written = Array.from({length: 30}, (_, index) => `${index}`)
    for (const text of written) {
      // One draw picks at most one trouble: 0.23 passes the first share, leaves 0.03 and hits the
      // second, after which left is negative and nothing else matches. The shares add up to 0.8,
      // so about a fifth of the texts go undisturbed.
      let left = dice()
      for (const [share, run] of trouble) {
        if (left >= 0 && left < share) await run()
        left -= share
      }
      // Not awaited, so texts can overtake a request that is held for 100 ms.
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
    // Their texts are left out because some may have failed to be sent.
    const ofMine = (texts: string[]) => texts.filter(text => text !== 'And you?')
    expect(ofMine(stored)).toEqual(written)
    await until(() => rowsOf(agent).length === stored.length)
    expect(ofMine(rowsOf(agent))).toEqual(written)
    expectSteady(seen)
    agent.destroy()
  },
  40_000,
)
