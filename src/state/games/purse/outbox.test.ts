import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, APPLICATION_ID: 'com.mirvak.games'}
const {resetAccountData} = await import('@/base/account-scope')
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {logger} = await import('@/logger')
const {queryClient} = await import('@/state/queries/client')
const {changePurse, getCachedPurse, putPurse} = await import('@/state/games/queries/purse-cache')
const {claimDaily} = await import('@/lib/games/api/purse')
const {currentAccount} = await import('@/state/session/current-account')
const {flushOutbox, noteLocalResult} = await import('./outbox')
const {rewards} = await import('./rewards')

const {amina, youssef} = sandbox.accounts
const heard: unknown[] = []
rewards.subscribe(reward => heard.push(reward))
const warn = vi.spyOn(logger, 'warn')

function signIn({did}: {did: string}) {
  resetAccountData()
  currentAccount.set({did} as never)
  getMirvakApiClient().setAuth(did, backendToken(did))
  putPurse(queryClient, did, sandbox.chips.view(did))
}
const reports = () => sandbox.requests.filter(({path}) => path.endsWith('/purse/local')).length
const LOCAL = '/api/v1/games/purse/local'

beforeEach(() => signIn(amina))
afterEach(async () => {
  sandbox.faults.clear()
  sandbox.chips.isMissing = false
  await flushOutbox()
  heard.length = sandbox.requests.length = 0
  warn.mockClear()
})
afterAll(() => sandbox.close())

test('what somebody won without a connection is paid to them alone, and once', async () => {
  sandbox.faults.next(LOCAL, {status: 503, times: 99})
  const before = sandbox.chips.view(amina.did).chips
  noteLocalResult('ronda', true, 'a match/1!')
  await vi.waitFor(() =>
    expect(warn).toHaveBeenCalledWith('purse: report waits', expect.anything()),
  )
  signIn(youssef)
  sandbox.faults.clear()
  const asked = reports()
  await flushOutbox()
  expect(reports()).toBe(asked)

  signIn(amina)
  await flushOutbox()
  await flushOutbox()
  expect(sandbox.chips.view(amina.did).chips).toBe(before + 50)
  expect(getCachedPurse(queryClient, amina.did)?.chips).toBe(before + 50)
  expect(heard).toEqual([{chips: 50, levels: null, why: 'win'}])
})

test('what was won signed out is paid to one of those who come, whatever becomes of the answer', async () => {
  const chips = () => [amina, youssef].map(({did}) => sandbox.chips.view(did).chips)
  const before = chips()
  resetAccountData()
  currentAccount.set(undefined)
  noteLocalResult('sig', true, 400_001)
  sandbox.faults.next(LOCAL, {lose: true})
  signIn(amina)
  await flushOutbox()
  signIn(youssef)
  await flushOutbox()
  expect(chips()).toEqual([before[0] + 50, before[1]])
  signIn(amina)
  await flushOutbox()
  expect(chips()).toEqual([before[0] + 50, before[1]])
})

test('a gift that is taken while a win is on its way is told once, and both are in the purse', async () => {
  const {chips} = sandbox.chips.view(amina.did)
  const held = sandbox.faults.hold(LOCAL)
  noteLocalResult('sig', true, 500_001)
  await held.arrived
  const claim = changePurse(() => claimDaily()).then(({purse, gift}) => {
    putPurse(queryClient, amina.did, purse)
    return gift
  })
  held.letGo()
  const gift = await claim
  expect(getCachedPurse(queryClient, amina.did)?.chips).toBe(chips + 50 + gift)
  expect(heard).toEqual([{chips: 50, levels: null, why: 'win'}])
})

test('a report that was not taken is sent again', async () => {
  sandbox.faults.next(LOCAL, {status: 200, body: {success: false, error: {message: 'Busy'}}})
  noteLocalResult('sig', true, 600_001)
  await vi.waitFor(() => expect(warn).toHaveBeenCalled())
  await flushOutbox()
  expect(heard).toEqual([{chips: 50, levels: null, why: 'win'}])
})

test('without a purse everything waits in silence', async () => {
  sandbox.chips.isMissing = true
  noteLocalResult('sig', false, 100_001)
  await vi.waitFor(() => expect(reports()).toBe(1))
  sandbox.chips.isMissing = false
  await vi.waitFor(async () => {
    await flushOutbox()
    expect(heard).toEqual([{chips: 10, levels: null, why: 'play'}])
  })
  expect(warn).not.toHaveBeenCalled()
})

test('a result that is refused for good holds up none of the others', async () => {
  sandbox.faults.next(LOCAL, {status: 422})
  noteLocalResult('sig', true, 200_001)
  noteLocalResult('sig', true, 200_002)
  await vi.waitFor(() => expect(heard).toHaveLength(1))
  await flushOutbox()
  expect(reports()).toBe(2)
})

test('thirty results wait at most, and a short key none', async () => {
  sandbox.faults.next(LOCAL, {status: 503, times: 99})
  noteLocalResult('a', true, '!')
  for (let match = 0; match < 31; match++) noteLocalResult('sig', true, 300_000 + match)
  await vi.waitFor(() => expect(reports()).toBeGreaterThan(0))
  sandbox.faults.clear()
  const before = sandbox.chips.view(amina.did).chips
  await vi.waitFor(async () => {
    await flushOutbox()
    expect(sandbox.chips.view(amina.did).chips).toBe(before + 30 * 50)
  })
})
