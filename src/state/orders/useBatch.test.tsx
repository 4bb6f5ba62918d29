import {act} from '@testing-library/react'
import {afterAll, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useSalesSearch} = await import('./queries/orders')
const {useBatch} = await import('./useBatch')

afterAll(() => {
  closeApp()
  return sandbox.close()
})

test('orders that are moved on together show it in a search, which is not read anew', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    const {orders} = useSalesSearch(undefined, true)
    const chosen = orders.filter(({status, deliveryMethod, paymentMethod}) =>
      [status, deliveryMethod, paymentMethod].every((one, at) => one === WAITING[at]),
    )
    return {orders, chosen, batch: useBatch(chosen, () => {})}
  })
  const {ids} = await app.find(({chosen}) => chosen.length > 0 && {ids: chosen.map(({id}) => id)})
  act(() => app.now.batch.handleBatch('C'))
  await app.find(({chosen}) => !chosen.length)
  const moved = app.now.orders.filter(({id}) => ids.includes(id))
  expect(moved.map(({status}) => status)).toEqual(ids.map(() => 'confirmed'))
})

const WAITING = ['pending', 'shipping', 'cod']
