import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {SessionAccount} from '@/state/persisted'

interface Refund {
  order: string
  amount: number
  note?: string
  requestKey?: string
}

const LOST = {status: 0}
let keys: string[]

/** The app as it starts anew, for somebody, with one form that refunds orders. */
async function start(did = 'did:plc:amina') {
  vi.resetModules()
  const {createKeyed} = await import('@/lib/api/mirvak/request')
  const {currentAccount} = await import('./session/current-account')
  const {account} = await import('@/storage')
  const {forgetIntents, keepIntent, lostIntentOf} = await import('./kept-intents')
  const {tellBackendTime} = await import('@/lib/api/mirvak/testing')
  currentAccount.set({did} as SessionAccount)
  let failure: object | undefined
  const send = createKeyed(
    async ({requestKey}: Refund) => {
      keys.push(requestKey!)
      if (failure) throw failure
    },
    keepIntent('refund'),
    ({order}) => order,
  )
  const refund = (input: Omit<Refund, 'requestKey'>, fails?: object) => {
    failure = fails
    return send(input).catch(() => {})
  }
  return {refund, currentAccount, account, forgetIntents, keepIntent, lostIntentOf, tellBackendTime}
}

beforeEach(() => {
  keys = []
})
afterEach(async () => {
  vi.useRealTimers()
  ;(await start()).account.removeAll()
})

const LAMP = {order: 'lamp', amount: 50}
const MINUTE = 60_000
const withoutSince = (name: string, value: unknown) => (name === 'since' ? undefined : value)

test('the same wish keeps its key until it was answered, also when the app starts anew', async () => {
  let {refund} = await start()
  await refund(LAMP, LOST)
  await refund(LAMP, {status: 502})
  // Other orders are refunded meanwhile.
  await refund({order: 'rug', amount: 50})
  ;({refund} = await start())
  // The phone's clock was wrong, and was set right meanwhile.
  vi.setSystemTime(Date.now() - 3 * 86_400_000)
  // By another page, which leaves empty what the first one left out.
  await refund({note: '', amount: 50, order: 'lamp'})
  await refund(LAMP)
  const [first, again, rug, afterRestart, another] = keys
  expect([again, afterRestart]).toEqual([first, first])
  expect(new Set([first, rug, another]).size).toBe(3)
})

test.each<[string, (app: Awaited<ReturnType<typeof start>>) => unknown]>([
  ['a refusal', ({refund}) => refund(LAMP, {status: 409})],
  ['another amount', ({refund}) => refund({...LAMP, amount: 60}, LOST)],
  ['a day', () => vi.setSystemTime(Date.now() + 86_400_001)],
  ['signing out', ({forgetIntents}) => forgetIntents('did:plc:amina')],
])('after %s it is a new one', async (_, happens) => {
  const app = await start()
  await app.refund(LAMP, LOST)
  await happens(app)
  await (await start()).refund(LAMP)
  expect(keys.at(-1)).not.toBe(keys[0])
})

test.each([
  ['the phone’s clock is set right', 0],
  // An earlier version kept the phone's time alone.
  ['the app is renewed', 10 * MINUTE],
])('a lost wish is looked for since the backend heard it, also after %s', async (_, off) => {
  const now = Math.floor(Date.now() / 1000) * 1000
  const setPhone = ({tellBackendTime}: Awaited<ReturnType<typeof start>>, later: number) => {
    vi.setSystemTime(now + later)
    tellBackendTime(now)
  }
  let app = await start()
  setPhone(app, 10 * MINUTE)
  await app.refund(LAMP, LOST)
  const path = ['did:plc:amina', 'intents']
  if (off) app.account.set(path, JSON.parse(app.account.text(path)!, withoutSince))
  app = await start()
  setPhone(app, off)
  expect(app.lostIntentOf('refund', {...LAMP, amount: 60}, 'lamp')?.since).toBe(now - MINUTE)
})

test('where a form names no things, one wish does not take the place of another', async () => {
  const {keepIntent} = await start()
  const keep = keepIntent('meal')
  const [soup, tea] = [{dish: 'soup'}, {dish: 'tea'}].map(meal => keep(meal))
  const [soupAgain, teaAgain] = [{dish: 'soup'}, {dish: 'tea'}].map(meal => keep(meal))
  expect([soupAgain, teaAgain].map(({requestKey}) => requestKey)).toEqual([
    soup!.requestKey,
    tea!.requestKey,
  ])
  soup!.end()
  expect(keep({dish: 'soup'}).isAgain).toBe(false)
  expect(keep({dish: 'tea'}).isAgain).toBe(true)
})

test('two people on one phone each take up their own, whoever was there when the answer came', async () => {
  const {refund, currentAccount, account} = await start()
  await refund(LAMP, LOST)
  const others = await start('did:plc:nour')
  await others.refund(LAMP, LOST)
  expect(keys[1]).not.toBe(keys[0])
  currentAccount.set({did: 'did:plc:amina'} as SessionAccount)
  const answered = refund(LAMP)
  currentAccount.set({did: 'did:plc:nour'} as SessionAccount)
  await answered
  await refund(LAMP)
  expect(keys.slice(2)).toEqual(keys.slice(0, 2))
  expect(account.get(['did:plc:amina', 'intents'])).toBeUndefined()
})

test('what it was about can not be read on the phone', async () => {
  const {refund, account} = await start()
  await refund({...LAMP, note: 'MA64 0111 2233'}, LOST)
  expect(account.text(['did:plc:amina', 'intents'])).toMatch(/refund lamp/)
  expect(account.text(['did:plc:amina', 'intents'])).not.toMatch(/0111/)
})
