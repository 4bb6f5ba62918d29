import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useUpdateOrderStatusMutation} = await import('@/state/queries/commerce/orders')
const {useNeedsYou} = await import('./needs-you')
const {mergeSales} = await import('@/lib/sales/sale')
const {groupSales} = await import('@/lib/sales/stages')

const {karim, youssef} = sandbox.accounts

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

function useSales() {
  useBackend()
  const {data} = useNeedsYou()
  const {mutateAsync: move} = useUpdateOrderStatusMutation()
  const sales = data && groupSales(mergeSales(data.orders, data.bookings), new Date()).to_confirm
  return {sales, move}
}

test('what waits for a seller is gathered, and gone as soon as it is answered', async () => {
  const app = await openApp(youssef, useSales)
  const sales = await app.find(({sales}) => sales)
  expect(sales.map(({kind}) => kind)).toEqual(expect.arrayContaining(['order', 'booking']))
  const order = sales.find(({kind}) => kind === 'order')!
  await app.now.move({orderId: order.id, status: 'confirmed'})
  await app.find(({sales}) => sales && !sales.some(({id}) => id === order.id))
})

test('nothing waits for somebody who sells nothing', async () => {
  const app = await openApp(karim, useSales)
  expect(await app.find(({sales}) => sales)).toEqual([])
})

test('a sale with odd fields is told of without them', async () => {
  const sale = {id: 'o1', status: 'pending', createdAt: '2026-01-02T10:00:00.000Z', total: '5'}
  const odd = {...sale, productTitle: {en: 'Bowl'}, currency: 'dirham'}
  const orders = [null, odd, {...sale, createdAt: 'soon'}]
  sandbox.faults.next('*/orders/seller', {body: {success: true, data: {orders}}, times: 3})
  const app = await openApp(karim, useSales)
  expect(await app.find(({sales}) => sales)).toEqual([
    expect.objectContaining({id: 'o1', title: '', total: 5, currency: 'USD'}),
  ])
})
