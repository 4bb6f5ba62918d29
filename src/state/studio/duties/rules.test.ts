import {expect, test} from 'vitest'
import type {OrderReturn} from '@/lib/orders/api/returns'
import type {CommerceOrder, CommerceProduct} from '@/lib/trade/api/types'
import {firstWaiting} from './first'
import {runsLow} from './low-stock'
import {quantityIn} from './restock'
import {pendingReturns} from './returns'
import {ordersToShip, unfulfilledOrder} from './to-ship'

const order = (more: object) =>
  ({
    id: 'o1',
    status: 'pending',
    createdAt: '2026-05-02T10:00:00Z',
    total: 240,
    paymentMethod: 'cod',
    deliveryMethod: 'shipping',
    ...more,
  }) as CommerceOrder

const card = {paymentMethod: 'stripe'}
const paidAt = '2026-05-02T10:01:00Z'

test.each<[string, object, boolean]>([
  ['a new order', {}, true],
  ['one that is confirmed', {status: 'confirmed', confirmedAt: paidAt}, true],
  ['one that nobody has confirmed by hand', {status: 'confirmed'}, true],
  ['one that is paid by card', {...card, status: 'paid', paidAt}, true],
  ['one that was paid before by another way', {paymentMethod: 'transfer', status: 'paid'}, true],
  ['one whose card was not charged', card, false],
  ['one that is fetched', {deliveryMethod: 'pickup'}, false],
  ['a file', {...card, status: 'paid', paidAt, deliveryMethod: 'digital'}, false],
  ['a meal', {...card, status: 'paid', paidAt, items: [{title: 'Msemen', quantity: 2}]}, false],
  ['a visit', {...card, status: 'paid', paidAt, fulfillmentType: 'service'}, false],
  ['one that is on its way', {status: 'shipped', confirmedAt: paidAt}, false],
  ['one that is called off', {status: 'cancelled'}, false],
])('%s: to be sent is %3$s', (_, more, isToShip) => {
  expect(ordersToShip([order(more)])).toHaveLength(isToShip ? 1 : 0)
})

test('an order stands once, and not beside the booking that it belongs to', () => {
  const booking = {id: 'b1', orderId: 'o2', status: 'confirmed', startsAt: paidAt}
  const orders = [order({}), order({status: 'confirmed'}), order({id: 'o2'})]
  expect(ordersToShip(orders, [booking as never])).toEqual([orders[0]])
})

test('what an order lacks is told in other words', () => {
  const words = {customer: 'Customer', item: 'Order item'}
  const told = (more: object) => unfulfilledOrder(order(more), words)
  expect(told({id: 'order-abc123', total: undefined})).toMatchObject({
    number: '#abc123',
    buyerName: 'Customer',
    productTitle: 'Order item',
    productId: '',
    quantity: 1,
    total: 0,
    currency: 'USD',
    createdAt: Date.parse('2026-05-02T10:00:00Z'),
  })
  expect(told({id: ''}).number).toBe('#')
  expect(
    told({
      number: '77',
      buyer: {displayName: 'Léa', avatar: 'face'},
      product_title: 'Bowl',
      totalAmount: '12.5',
      total: 3,
    }),
  ).toMatchObject({
    number: '77',
    buyerName: 'Léa',
    buyerAvatar: 'face',
    productTitle: 'Bowl',
    total: 12.5,
  })
})

test.each<[object, boolean]>([
  [{stock: 0}, true],
  [{stock: 5}, true],
  [{stock: 6}, false],
  [{stock: -1}, false],
  [{}, false],
  [{stock: null, inventory_count: '2'}, true],
  // One bicycle, before and after it is sold; then the last of several.
  [{condition: 'used', stock: 1}, false],
  [{condition: 'used', stock: 0, saleCount: 1}, false],
  [{condition: 'used', stock: 0, saleCount: 3}, true],
  [{condition: 'refurbished', inventory_count: '1'}, false],
  [{condition: 'new', stock: 1, saleCount: 0}, true],
])('%j runs low: %s', (product, isLow) => {
  expect(runsLow(product as CommerceProduct)).toBe(isLow)
})

test.each<[string, number | undefined]>([
  ['12', 12],
  [' 12 pieces', 12],
  ['\u200F١٠', 10],
  ['۲۵', 25],
  ['2.5', 2],
  ['12,000', 12],
  ['+5', 5],
  ['0', undefined],
  ['-3', undefined],
  ['none', undefined],
  ['', undefined],
])('%j adds %s', (typed, quantity) => {
  expect(quantityIn(typed)).toBe(quantity)
})

test('what is asked back is told of once, the returns first', () => {
  const returns = [
    {id: 'r1', orderId: 'o1', status: 'pending', reason: 'Too big', buyerHandle: 'lea.test'},
  ] as OrderReturn[]
  const orders = [
    order({id: 'o1', status: 'returned'}),
    order({id: 'o3', status: 'Return_Requested', customerName: 'Sam', refundReason: 'Broken'}),
    order({id: 'o4', status: 'refunded'}),
  ]
  expect(pendingReturns(returns, orders)).toMatchObject([
    {id: 'r1', buyerName: 'lea.test', reason: 'Too big'},
    {id: 'o3', buyerName: 'Sam', reason: 'Broken'},
  ])
})

test('the strip opens on the first work that waits, as soon as that is known', () => {
  expect(firstWaiting([3, undefined, 1])).toBe(0)
  expect(firstWaiting([0, undefined, 1])).toBeUndefined()
  expect(firstWaiting([0, 0, 2, undefined])).toBe(2)
  expect(firstWaiting([0, 0, 0, 0])).toBe(0)
})
