import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {closeApp, openApp} = await import('@/state/queries/testing')
const {cachedIsAgent, showsDistribution, useDistributionAgentStatus} = await import('./gate')
const {useArea} = await import('./testing')

const {amina, lea} = sandbox.accounts
const SESSION = '/distribution/auth/session'
const handshakes = () => sandbox.requests.filter(({path}) => path === SESSION)

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

test('the area is offered to agents, after a restart at once, and never in the games edition', async () => {
  expect(showsDistribution(undefined, amina.did)).toBe(false)
  const app = await openApp(amina, useArea)
  await app.find(({status}) => status.data?.isAgent)
  expect(showsDistribution(undefined, amina.did)).toBe(true)

  vi.resetModules()
  const {showsDistribution: after} = await import('./gate')
  expect([
    after(undefined, amina.did),
    after(false, amina.did),
    after(true, lea.did),
    after(undefined, lea.did),
    after(undefined, undefined),
  ]).toEqual([true, false, true, false, false])

  vi.resetModules()
  globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, APPLICATION_ID: 'com.mirvak.games'}
  const games = await import('./gate')
  globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
  expect(games.showsDistribution(true, amina.did)).toBe(false)
})

test('who has no token of the main backend yet is asked for again, and not judged', async () => {
  const body = {success: true, data: {isAgent: false}}
  sandbox.faults.next('/api/v1/users/register', {status: 403, body: {success: false}, times: 9})
  sandbox.faults.next(SESSION, {status: 200, body, times: 2})
  const app = await openApp(amina, useArea)
  await vi.waitFor(() => expect(handshakes()).toHaveLength(3), 5000)
  const [first, second, third] = handshakes().map(({at}) => at) as [number, number, number]
  expect([second - first, third - second].map(ms => Math.round(ms / 1000))).toEqual([1, 2])
  expect([app.now.status.data, cachedIsAgent(amina.did)]).toEqual([undefined, true])
})

test('guests are not asked about', async () => {
  const app = await openApp(undefined, () => useDistributionAgentStatus())
  expect([app.now.fetchStatus, handshakes()]).toEqual(['idle', []])
})
