/*
 * Reads the hooks behind the seller's report and stage from a sandbox server that runs in the same
 * process. The tests hold replies back, let them fail or move the clock, and then check what the
 * hooks say in the meantime. The server and its settings have to be there before the app's modules
 * are loaded. Faults and the app are cleared away after each test, while the sandbox stays for all
 * of them.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * Static imports would run before the settings are assigned, whatever their place in the file;
 * these wait for it.
 */
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useSalesSummaryQuery} = await import('@/state/orders/queries/orders')
const {useBriefingFigures} = await import('./briefing')
const {usePaid} = await import('@/state/business/checklist/paid')
const {useSellerMaturity} = await import('./maturity')

afterEach(() => {
  // Faults are set for up to 99 requests and would otherwise reach into the next test.
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

function useShop() {
  useBackend()
  return {sums: useSalesSummaryQuery().data, ...useBriefingFigures()}
}

function useStage() {
  useBackend()
  return {isPaid: usePaid(), ...useSellerMaturity()}
}

test('only who is known to be paid in no way has to finish setting up', async () => {
  const {amina} = sandbox.accounts
  const store = sandbox.studio.world.market.storeOf(amina.did)!
  // With both ways of being paid switched off, the payouts are what is left to ask about. As that
  // request fails, the answer stays unknown, and unknown must not lead to the "setup" stage.
  Object.assign(store, {codEnabled: false, stripeOnboardingComplete: false})
  const path = '/api/v1/commerce/payouts'
  sandbox.faults.next(path, {status: 400, times: 99})
  const app = await openApp(amina, useStage)
  await app.find(({isLoading, stage}) => !isLoading && stage !== 'setup')
  // Before the request has gone out, isPaid could be undefined just because nobody had asked yet.
  await expect.poll(() => sandbox.requests.some(one => one.path === path)).toBe(true)
  expect(app.now).toMatchObject({isPaid: undefined, stage: 'active'})
  // The store belongs to the sandbox and outlives this test.
  store.codEnabled = true
})

const ORDERS = '/api/v1/commerce/orders/seller'

test('a shop that waits for its orders does not say that there are none', async () => {
  const held = sandbox.faults.hold(ORDERS, {times: 99})
  const app = await openApp(sandbox.accounts.amina, useShop)
  // The sums arrive while the orders are still held, which is the moment when a count of 0 would
  // be wrong.
  await app.find(({sums}) => sums)
  expect(app.now.isKnown).toBe(false)
  held.letGo()
  await app.find(({isKnown, summary}) => isKnown && summary.pendingOrders > 0)
})

test('nor does one whose orders could not be read', async () => {
  sandbox.faults.next(ORDERS, {status: 400, times: 99})
  const app = await openApp(sandbox.accounts.amina, useShop)
  await app.find(({isKnown, isError}) => isKnown && isError)
})

test('who comes back the next morning reads the sums of that day', async () => {
  // Only Date is faked: timers stay real, so requests and polling go on. Months count from 0, so
  // this is 4 June, two minutes before midnight.
  vi.useFakeTimers({toFake: ['Date'], now: new Date(2027, 5, 4, 23, 58)})
  try {
    const read = () => sandbox.requests.filter(({path}) => path.endsWith('/sales-summary')).length
    const before = read()
    const app = await openApp(sandbox.accounts.amina, useShop)
    await app.find(({sums}) => sums)
    expect(read()).toBe(before + 1)
    vi.setSystemTime(new Date(2027, 5, 5, 0, 1))
    // Going to the background and coming back is what has the sums read again, now that it is
    // 00:01 of the next day.
    for (const state of ['background', 'active'] as const) act(() => preview.appState.set(state))
    await expect.poll(read).toBe(before + 2)
  } finally {
    vi.useRealTimers()
  }
})
