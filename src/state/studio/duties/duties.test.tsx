import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

// More than a page of everything.
const sandbox = await startSandbox({port: 0, orders: 25})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {getOrder} = await import('@/lib/orders/api/orders')
const {getProduct, updateProduct} = await import('@/lib/shop/api/products')
const {respondToDispute} = await import('@/lib/orders/api/disputes')
const {useWaiting} = await import('@/state/business/doors/waiting')
const {useOrdersSeatCount} = await import('@/state/notifications/badges/orders-seat')
const {useOpenDisputes} = await import('./disputes')
const {useLowStockProducts} = await import('./low-stock')
const {useRestockMutation} = await import('./restock')
const {usePendingReturns} = await import('./returns')
const {useShipOrderMutation} = await import('./ship')
const {useUnfulfilledOrdersData} = await import('./to-ship')

beforeEach(() => {
  sandbox.requests.length = 0
})
afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

function useDuties() {
  useBackend()
  return {
    ship: useShipOrderMutation().mutateAsync,
    fill: useRestockMutation().mutateAsync,
    seat: useOrdersSeatCount().count,
    orders: useUnfulfilledOrdersData(),
    low: useLowStockProducts(),
    disputes: useOpenDisputes(),
    returns: usePendingReturns(),
    waiting: useWaiting().doors,
  }
}
const open = () => openApp(sandbox.accounts.amina, useDuties)

/** What was sent to the order, a step each. */
const steps = () =>
  sandbox.requests.filter(({method}) => method === 'PATCH').map(({body}) => body as object)

async function asLea(path: string, body?: object) {
  const {ask, backendToken} = callsTo(sandbox)
  return ask(`/api/v1/commerce${path}`, {token: await backendToken('lea'), method: 'POST', body})
}
const buy = async (productId: string) => {
  const to = {name: 'Léa', line1: '12 rue', city: 'Lyon', country: 'FR', phone: '0639980104'}
  const order = {productId, quantity: 1, paymentMethod: 'cod', shippingAddress: to}
  return (await asLea('/checkout', order)).data.orderId as string
}

test('all that waits is there, also what stands on a later page', async () => {
  const app = await open()
  const {items} = await app.find(({orders}) => orders.data?.count === 28 && orders.data)
  expect(items[0]).toMatchObject({buyerName: 'Monsieur Berrada', status: 'pending', total: 480})
  expect(items.filter(({status}) => status === 'paid')).toHaveLength(1)
  const low = await app.find(({low}) => low.items.length === 4 && low.items)
  expect(low.map(({stock}) => stock)).not.toContain(-1)
  await app.find(({disputes}) => disputes.items.length === 2)
  await app.find(({returns}) => returns.items.length === 2)
})

test('a refused step is sent alone the next time, and the order leaves every list', async () => {
  const app = await open()
  await app.find(({orders, seat}) => orders.data && seat === 4)
  const shipment = {orderId: 'sale-7', trackingNumber: ' LX 12 ', carrier: 'La Poste'} as const
  sandbox.faults.next('*/status', {status: 409, says: {status: 'shipped'}})
  await expect(app.now.ship(shipment)).rejects.toThrow()
  expect(steps()).toMatchObject([{status: 'confirmed'}, {status: 'shipped'}])
  await app.now.ship(shipment)
  expect(steps().slice(2)).toEqual([
    {status: 'shipped', trackingNumber: 'LX 12', sellerNotes: 'Carrier: La Poste'},
  ])
  await app.find(now => now.seat === 3 && !now.orders.data?.items.some(({id}) => id === 'sale-7'))
})

test('an order that is sent although its answer was lost counts as sent', async () => {
  const app = await open()
  await app.find(({orders}) => orders.data)
  sandbox.faults.next('*/status', {lose: true})
  await app.now.ship({orderId: 'order-1', trackingNumber: '   '})
  expect(steps()).toEqual([{status: 'shipped'}])
  expect((await getOrder('order-1')).status).toBe('shipped')
})

test('what its buyer cancelled meanwhile is refused, and leaves', async () => {
  const app = await open()
  await app.find(({orders}) => orders.data)
  const id = await buy('small-plate')
  await app.now.orders.refetch()
  await app.find(({orders}) => orders.data?.items.some(one => one.id === id))
  await asLea(`/orders/${id}/cancel`)
  await expect(app.now.ship({orderId: id})).rejects.toMatchObject({status: 409})
  await app.find(({orders}) => orders.data && !orders.data.items.some(one => one.id === id))
})

test('a sale made meanwhile counts, and a lost answer fills the shelf once', async () => {
  const app = await open()
  const low = (id: string) => app.now.low.items.find(one => one.id === id)
  await app.find(() => low('tea-bowl')?.stock === 3)
  await buy('tea-bowl')
  sandbox.faults.ignoresKeys = true
  const ten = {productId: 'tea-bowl', quantity: 10, seen: 3}
  sandbox.faults.next('*/products/tea-bowl', {method: 'PATCH', lose: true, times: 2})
  await expect(app.now.fill(ten)).rejects.toThrow()
  await app.now.fill(ten)
  expect((await getProduct('tea-bowl')).stock).toBe(12)
  await app.find(({low}) => low.items.length === 3)
})

test('what nobody counts is not filled', async () => {
  const app = await open()
  await app.find(({low}) => low.items.length)
  await updateProduct('teapot', {stock: -1})
  await expect(app.now.fill({productId: 'teapot', quantity: 10})).rejects.toThrow()
  expect((await getProduct('teapot')).stock).toBe(-1)
})

test('a dispute waits until it is answered', async () => {
  const app = await open()
  const waits = () => app.now.waiting.find(({key}) => key === 'disputes')?.count
  await app.find(({disputes}) => disputes.items.length)
  const [dispute, ...others] = app.now.disputes.items
  await app.find(() => waits() === others.length + 1)
  await respondToDispute(dispute.id, 'We send another one')
  await app.now.disputes.refetch()
  await app.find(() => (waits() ?? 0) === others.length)
})
