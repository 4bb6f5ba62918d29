import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {addToBasket, getBasket} = await import('@/lib/orders/api/basket')
const {useBasketQuery} = await import('./queries/basket')
const {useQuantities} = await import('./useQuantities')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

test('whoever goes on waits for what is being taken out, also where its answer is lost', async () => {
  const app = await openApp(sandbox.accounts.karim, () => {
    useBackend()
    const {data, refetch} = useBasketQuery()
    return {...useQuantities(data?.items ?? []), isRead: !!data, refetch}
  })
  await app.find(({isRead}) => isRead)
  await addToBasket('pierced-lamp')
  await app.now.refetch()
  const line = await app.find(({items}) => items[0])
  sandbox.faults.next('*/basket/*', {lose: true, method: 'DELETE'})
  act(() => void app.now.change(line.id, 0))
  expect(app.now.items).toMatchObject([{quantity: 1, isLeaving: true}])
  expect(await app.now.settled()).toBe(true)
  expect((await getBasket()).items).toEqual([])
  await app.find(({items}) => !items.length)
})
