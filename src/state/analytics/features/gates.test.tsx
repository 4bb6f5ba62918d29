/*
 * Starts the feature gates against a sandbox server and checks which are on when answers come
 * late, get dropped or belong to another account. Each start loads the modules anew, so only
 * stored values pass from one start to the next within a test. Faults are queued before the step
 * whose request should meet them.
 */
import {act, renderHook} from '@testing-library/react'
import {afterAll, beforeAll, beforeEach, expect, test, vi} from 'vitest'
import type {SessionAccount} from '@/state/persisted'
import {type Sandbox, startSandbox} from '../../../../sandbox/server'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
})
afterAll(() => sandbox.close())
beforeEach(() => {
  localStorage.clear()
  sandbox.faults.clear()
  sandbox.requests.length = 0
})

const team = {body: {is_zudi_team: true}}
const asked = () => sandbox.requests.filter(({path}) => path === '/gates').length

/** The app at its start, with or without a key of the service. */
async function start(key = 'sdk-key') {
  // The gates module reads its key, takes the cached gates and sends its first request while it
  // loads, so the reset and the settings must come before the imports.
  vi.resetModules()
  globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, GROWTHBOOK_CLIENT_KEY: key}
  return {
    ...(await import('./gates')),
    ...(await import('./team')),
    ...(await import('../analytics')),
    ...(await import('@/state/session/current-account')),
  }
}
const person = (name: 'amina' | 'youssef') =>
  ({
    ...sandbox.accounts[name],
    service: sandbox.settings.MIRVAK_SERVICE,
  }) as unknown as SessionAccount

test('without a key nothing is asked', async () => {
  const {init, refresh, features} = await start('')
  await Promise.all([init, refresh('prefer-fresh-gates')])
  expect(features.enabled(features.IsZudiTeam)).toBe(false)
  expect(asked()).toBe(0)
})

test('a slow service holds a resume up for a quarter of a second, and its answer still counts', async () => {
  const {init, refresh, features} = await start()
  // The first load has to be over, or it could use up the slow answer meant for the refresh.
  await init
  sandbox.faults.next('/gates', {...team, delayMs: 600})
  const begin = performance.now()
  await refresh('prefer-low-latency')
  // The low-latency limit is 250 ms and the answer takes 600, so staying under 450 shows that the
  // limit ended the wait.
  expect(performance.now() - begin).toBeLessThan(450)
  expect(features.enabled('is_zudi_team')).toBe(false)
  await vi.waitFor(() => expect(features.enabled('is_zudi_team')).toBe(true))
})

test('a new account begins with the gates of the guest who opened it, and the next one does not', async () => {
  sandbox.faults.next('/gates', team)
  const {init, features, currentAccount, useGatesFollowed} = await start()
  await init
  const isOn = () => features.enabled('is_zudi_team')
  expect(isOn()).toBe(true)
  renderHook(useGatesFollowed)
  sandbox.faults.next('/gates', {drop: true, times: 99})
  // Nothing is cached for this account and the one before it was undefined, so `setAttributes`
  // leaves the guest's gates in place.
  act(() => currentAccount.set(person('amina')))
  expect(isOn()).toBe(true)
  // Now the account before has a DID, so an empty cache means no gates at all.
  act(() => currentAccount.set(person('youssef')))
  expect(isOn()).toBe(false)
  // No answer is left for the next test.
  await vi.waitFor(() => expect(asked()).toBe(3))
})

test('the last known gates are there at the next start, for their own account alone', async () => {
  sandbox.faults.next('/gates', {...team, times: 9})
  const first = await start()
  first.currentAccount.set(person('amina'))
  const view = renderHook(() => {
    first.useGatesFollowed()
    return first.useIsZudiTeam()
  })
  await vi.waitFor(() => expect(view.result.current).toBe(true))
  view.unmount()

  sandbox.faults.clear()
  sandbox.faults.next('/gates', {drop: true, times: 99})
  const second = await start()
  // No answer can arrive here: the stored `lastDid` picks amina's cached gates while the module
  // loads.
  expect(second.features.enabled('is_zudi_team')).toBe(true)
  const next = renderHook(() => {
    second.useGatesFollowed()
    return second.useIsZudiTeam()
  })
  act(() => second.currentAccount.set(person('amina')))
  expect(next.result.current).toBe(true)
  act(() => second.currentAccount.set(person('youssef')))
  expect(next.result.current).toBe(false)
})
