import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useAllSellerBookings} = await import('@/state/orders/queries/sales/lists')
const {useOfProject} = await import('./useOfProject')

afterEach(closeApp)
afterAll(() => sandbox.close())

function useDiaries() {
  useBackend()
  const all = useAllSellerBookings('').data
  const {ofProject, isKnown} = useOfProject()
  const diaries = ['karim-surf', 'another', ''].map(id => ofProject(all ?? [], id).length)
  return {all: all?.length ?? 0, diaries, isKnown}
}

test('each business has its own bookings, and the whole studio all of them', async () => {
  const app = await openApp(sandbox.accounts.karim, useDiaries)
  const {all, diaries} = await app.find(now => now.isKnown && now.all > 0 && now)
  expect(diaries).toEqual([all, 0, all])
})
