import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'
import {callsTo} from '../../../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {createStore} = await import('@/base/store')
const {unread} = await import('@/state/notifications/unread')
const {queryClient} = await import('@/state/queries/client')
const {useSellerOrdersFlat} = await import('../orders')
const {OWN_NOTIFICATIONS_KEY} = await import('@/state/notifications/queries/own')
const {useNotificationCounts} = await import('@/state/notifications/queries/unread')
const {useMoney} = await import('@/state/money/queries/money')
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {COMMERCE_QUERY_KEYS: KEYS} = await import('@/state/trade/queries/keys')
const {useAllSellerBookings, useAllSellerOrders} = await import('./lists')
const {refreshSales, useSalesUpToDate} = await import('./refresh')
const {useOpenDisputes} = await import('@/state/studio/duties/disputes')
const {useMyDiscountsQuery} = await import('@/state/shop/queries/discounts')
const {useStoreJobsQuery} = await import('@/state/team/queries/jobs')

afterEach(() => {
  vi.restoreAllMocks()
  closeApp()
})
afterAll(() => sandbox.close())

const seat = createStore('today')

async function leaOrders(discountCode?: string): Promise<string> {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('lea')
  const to = {name: 'Léa', line1: '12 rue', city: 'Lyon', country: 'FR', phone: '0639980104'}
  await ask('/api/v1/commerce/basket', {token, body: {productId: 'small-plate'}})
  const {items} = (await ask('/api/v1/commerce/basket', {token})).data
  const basketItemIds = items.map(({id}: {id: string}) => id)
  const order = {basketItemIds, discountCode, paymentMethod: 'cod', shippingAddress: to}
  const body = {...order, source: 'app'}
  const reply = await ask('/api/v1/commerce/checkout/bulk', {token, body})
  return reply.data.orders[0].id
}

async function openShop() {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    useNotificationCounts()
    useSalesUpToDate(seat.useValue())
    return useSellerOrdersFlat('pending').orders.map(({id}) => id)
  })
  await app.find(ids => ids.length && unread.get().own > 0)
  return app
}

test('news of an order bring it into the lists, also without a push', async () => {
  const app = await openShop()
  const id = await leaOrders()
  const counts = {queryKey: [OWN_NOTIFICATIONS_KEY, 'unread']}
  await act(() => queryClient.refetchQueries(counts))
  await app.find(ids => ids.includes(id))
})

test('whoever comes to another page after a while finds the orders as they stand', async () => {
  const app = await openShop()
  const id = await leaOrders()
  act(() => seat.set('shop'))
  await act(() => new Promise(done => setTimeout(done, 300)))
  expect(app.now).not.toContain(id)
  const now = Date.now()
  vi.spyOn(Date, 'now').mockImplementation(() => now + 61_000)
  act(() => seat.set('orders'))
  await app.find(ids => ids.includes(id))
})

test('what open lists come to is asked for, too, though the lists keep themselves up to date', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    useSalesUpToDate(seat.useValue())
    useSellerOrdersFlat('pending')
    return useMoney(new Date()).kind
  })
  await app.find(kind => kind === 'ready')
  const asked = () => sandbox.requests.filter(({path}) => path.endsWith('/money-summary')).length
  const before = asked()
  act(() => seat.set('today'))
  await act(() => new Promise(done => setTimeout(done, 300)))
  expect(asked()).toBe(before)
  const now = Date.now()
  vi.spyOn(Date, 'now').mockImplementation(() => now + 61_000)
  await act(() => queryClient.refetchQueries({queryKey: [KEYS.sellerOrders]}))
  act(() => seat.set('orders'))
  await vi.waitFor(() => expect(asked()).toBe(before + 1))
})

test('news bring complaints and the jobs of the team up to date, too', async () => {
  const orderId = await leaOrders()
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return [
      useOpenDisputes().items.map(one => one.orderId),
      (useStoreJobsQuery(undefined, 'assigned').data ?? []).map(one => one.orderId),
    ]
  })
  await app.find(lists => lists.every(({length}) => length))
  const {ask, backendToken} = callsTo(sandbox)
  const lea = await backendToken('lea')
  const amina = await backendToken('amina')
  const {data} = await ask('/api/v1/jobs/duties', {token: amina})
  const job = {...data.duties[0], orderId}
  await ask('/api/v1/jobs/assign', {token: amina, body: job})
  const complaint = {orderId, reason: 'damaged', description: 'In two halves.'}
  await ask('/api/v1/commerce/disputes', {token: lea, body: complaint})
  await act(() => refreshSales(queryClient))
  await app.find(lists => lists.every(ids => ids.includes(orderId)))
})

test('news of an order count its discount code', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return useMyDiscountsQuery(false).data?.find(({code}) => code === 'NEIGHBOUR')?.usageCount
  })
  const before = await app.find(uses => uses)
  await leaOrders('NEIGHBOUR')
  await act(() => refreshSales(queryClient))
  await app.find(uses => uses === before! + 1)
})

test('orders and bookings that are read anew and say the same draw nobody', async () => {
  let drawn = 0
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    drawn++
    return [useAllSellerOrders('pending').orders, useAllSellerBookings('confirmed').data ?? []]
  })
  await app.find(lists => lists.every(({length}) => length))
  const before = drawn
  await act(() => refreshSales(queryClient))
  expect(drawn).toBe(before)
})
