import {afterAll, afterEach, expect, test} from 'vitest'
import type {Booking} from '@/lib/bookings/api/record'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useUpdateOrderStatusMutation} = await import('@/state/orders/queries/orders')
const {needsOf, toConfirmOf, useNeedsYou} = await import('./needs-you')
const {mergeSales} = await import('@/lib/orders/sale')
const {groupSales} = await import('@/lib/orders/stages')

const {karim, youssef} = sandbox.accounts

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

function useSales() {
  useBackend()
  const needs = useNeedsYou()
  const {mutateAsync: move} = useUpdateOrderStatusMutation()
  const {to_confirm} = groupSales(mergeSales(needs.orders, needs.bookings), new Date())
  return {...needs, sales: needs.isPending ? undefined : to_confirm, move}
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
  sandbox.faults.next('*/orders/seller', {body: {success: true, data: {orders}}, times: 4})
  const app = await openApp(youssef, useSales)
  const sales = await app.find(({sales}) => sales)
  expect(sales.filter(({kind}) => kind === 'order')).toEqual([
    expect.objectContaining({id: 'o1', title: '', total: 5, currency: 'USD'}),
  ])
})

test('a list that ends too early is told as missing, whatever of it is there', async () => {
  const order = {id: 'o1', status: 'pending', createdAt: '2026-01-02T10:00:00.000Z', total: 5}
  const page = {orders: [order], hasMore: true, cursor: 'next'}
  sandbox.faults.next('*/orders/seller', {body: {success: true, data: page}, times: 4})
  sandbox.faults.next('*/orders/seller', {status: 400, body: {success: false}, times: 40})
  const app = await openApp(youssef, useSales)
  const {orders} = await app.find(now => now.isError && now)
  expect(orders.length).toBeGreaterThan(0)
})

test('only what asks for a yes is counted: once, paid where a card pays, and as its booking', () => {
  const order = (id: string, more: Partial<CommerceOrder>) =>
    ({
      id,
      status: 'pending',
      createdAt: '2026-01-01',
      paymentMethod: 'cod',
      ...more,
    }) as CommerceOrder
  const orders = [
    order('asks', {}),
    order('asks', {}),
    order('unpaid', {paymentMethod: 'stripe'}),
    order('booked', {}),
    order('answered', {status: 'confirmed', confirmedAt: '2026-01-01'}),
    order('unanswered', {status: 'confirmed'}),
  ]
  const visit = {id: 'visit', orderId: 'booked', status: 'pending_confirmation', startsAt: ''}
  const waiting = toConfirmOf({orders, bookings: [visit as Booking]})
  expect(waiting.orders.map(({id}) => id)).toEqual(['asks', 'unanswered'])
  expect(waiting.bookings).toEqual([visit])
  expect(waiting.sales).toHaveLength(3)
})

test('what is sold with a booking is not counted; the newest order and the soonest booking come first', () => {
  const order = (id: string, createdAt: string, fulfillmentType?: string) =>
    ({id, status: 'paid', createdAt, fulfillmentType}) as CommerceOrder
  const booking = (id: string, startsAt: string, status = 'pending_confirmation') =>
    ({id, startsAt, status}) as Booking
  const needs = needsOf(
    [order('a', '2026-01-01'), order('b', '2026-02-01'), order('c', '2026-03-01', 'service')],
    [
      booking('x', '2026-05-02'),
      booking('y', '2026-05-01'),
      booking('z', '2026-04-01', 'confirmed'),
    ],
  )
  expect(needs.orders.map(({id}) => id)).toEqual(['b', 'a'])
  expect(needs.bookings.map(({id}) => id)).toEqual(['y', 'x'])
  expect(needs.count).toBe(4)
})
