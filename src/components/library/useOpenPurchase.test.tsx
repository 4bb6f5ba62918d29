/*
 * Runs the purchase hook against a sandbox server with one bought file and presses it three times:
 * with a good answer, with dropped requests, and with an answer that comes after another layer has
 * opened. The alert, the outside links and the navigation are mocked, so the test presses the
 * alert's button itself and reads which address was opened. The presses share one app and the
 * mocks' running call counts, so their order matters.
 */
import {act, renderHook} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

/**
 * vi.mock is lifted above the imports, so what its factories use has to be lifted with it.
 */
const ask = vi.hoisted(() => vi.fn())
const open = vi.hoisted(() => vi.fn(async (_address: string) => {}))
vi.mock('@/platform/alert', () => ({showAlert: ask}))
vi.mock('@/platform/links', () => ({openOutside: open}))
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({})}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * Imported only now, because static imports would be evaluated before the settings stand on
 * globalThis.
 */
const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {useLayerPlace} = await import('@/state/shell/layers')
const {toasts} = await import('@/state/shell/toasts')
const {useShelfPurchases} = await import('@/state/library/queries/shelf/purchases')
const {useOpenPurchase} = await import('./useOpenPurchase')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('a bought file opens by a fresh link, however long its shelf has been open', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {open: useOpenPurchase(), ...useShelfPurchases()}
  })
  const file = await app.find(({purchases}) => purchases.find(({state}) => state === 'file'))
  sandbox.library.linksRunOut()
  expect((await fetch(file.entitlement!.downloadUrl!)).status).toBe(403)

  const press = async () => {
    app.now.open(file, 'PDF')
    // Argument 2 of showAlert is its buttons, and button 1 is Open, after Cancel.
    await act(() => ask.mock.lastCall![2][1].onPress())
  }
  await press()
  await vi.waitFor(() => expect(open).toHaveBeenCalledOnce())
  expect((await fetch(open.mock.lastCall![0])).status).toBe(200)

  // Without an answer the old link is the best that there is.
  sandbox.faults.next('*/library/purchases', {drop: true, times: 9})
  await press()
  await vi.waitFor(() => expect(open).toHaveBeenCalledTimes(2), 20_000)
  expect(open.mock.lastCall![0]).toBe(file.entitlement!.downloadUrl)

  // Over what lies there by the answer, it only tells.
  sandbox.faults.clear()
  const answer = sandbox.faults.hold('*/library/purchases')
  await press()
  await answer.arrived
  renderHook(() => useLayerPlace({leave() {}}))
  answer.letGo()
  await vi.waitFor(() => expect(toasts.get()).toHaveLength(1))
  // Still 2 from the presses before: the late answer raised a toast and opened nothing.
  expect(open).toHaveBeenCalledTimes(2)
})
