import {expect, test} from 'vitest'
import type {StaffMembership} from '@/lib/team/api/staff'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {
  buyerCanCancel,
  canCallOff,
  canComplain,
  canRefund,
  canReturn,
  mayManageOrders,
  sellerCanCancel,
} from './rights'

const order = (more: object) =>
  ({id: 'o', total: 10, createdAt: '2026-03-01T10:00:00Z', ...more}) as CommerceOrder
const unpaid = {paymentMethod: 'stripe'}
const card = {...unpaid, paidAt: '2026-03-01T10:01:00Z'}

test.each([
  ['goods that were sent', {...card, status: 'shipped'}, true],
  ['goods that were sent and never paid', {...unpaid, status: 'shipped'}, false],
  ['goods that have arrived', {...card, status: 'delivered'}, false],
  ['cash', {paymentMethod: 'cod', status: 'confirmed'}, false],
  ['food on its way', {...card, status: 'out_for_delivery'}, true],
  ['food in the kitchen', {...card, status: 'preparing'}, true],
  ['food that was confirmed', {...card, status: 'confirmed', items: [{title: 'Soup'}]}, false],
])('a refund of %s', (_name, more, expected) => {
  expect(canRefund(order(more))).toBe(expected)
})

test.each([
  ['7_days', 'delivered', '2026-03-08T09:59:00Z', true],
  ['7_days', 'delivered', '2026-03-08T10:01:00Z', false],
  [undefined, 'completed', '2026-03-30T10:00:00Z', true],
  ['no_returns', 'delivered', '2026-03-01T10:01:00Z', false],
  ['30_days', 'shipped', '2026-03-01T11:00:00Z', false],
] as const)('with %s, what is %s can go back on %s: %s', (policy, status, now, expected) => {
  expect(canReturn(order({status}), policy, Date.parse(now))).toBe(expected)
})

test.each<[string, boolean, Partial<StaffMembership>]>([
  ['the owner', true, {storeDid: 'did:plc:other'}],
  ['whoever looks after the orders', true, {}],
  ['somebody who left', false, {isActive: false}],
  ['a stylist', false, {role: 'stylist'}],
  ['the manager of another shop', false, {storeDid: 'did:plc:other'}],
])('of %s it is %s that they manage the orders', (who, may, about) => {
  const did = who === 'the owner' ? 'did:plc:shop' : 'did:plc:me'
  const membership: StaffMembership = {
    id: 'm',
    storeDid: 'did:plc:shop',
    role: 'orders_manager',
    isActive: true,
    acceptedAt: null,
    displayName: '',
    ...about,
  }
  expect(mayManageOrders('did:plc:shop', did, [membership])).toBe(may)
})

test('a file that was paid for is not called off, but returned as the shop allows', () => {
  const file = order({...unpaid, deliveryMethod: 'digital', status: 'pending'})
  const paid = order({...file, ...card, status: 'paid'})
  expect([file, paid].map(canCallOff)).toEqual([true, false])
  const now = Date.parse('2026-03-05')
  expect((['no_returns', '7_days'] as const).map(policy => canReturn(paid, policy, now))).toEqual([
    false,
    true,
  ])
  expect(canReturn({...paid, status: 'refunded'}, '7_days', now)).toBe(false)
})

test('a booked service can’t be sent back', () => {
  const now = Date.parse('2026-03-05')
  const lesson = order({status: 'completed', fulfillmentType: 'service'})
  expect(
    [lesson, {...lesson, fulfillmentType: undefined}].map(one => canReturn(one, '7_days', now)),
  ).toEqual([false, true])
})

test('food is on the stove once it is confirmed', () => {
  const statuses = ['pending', 'paid', 'confirmed', 'shipped', 'cancelled'] as const
  expect(statuses.filter(status => buyerCanCancel(status))).toEqual(statuses.slice(0, 3))
  expect(statuses.filter(status => buyerCanCancel(status, true))).toEqual(['pending', 'paid'])
})

test('a seller calls off what is not on its way, a kitchen what was not fetched', () => {
  const meal = {items: [{title: 'Msemen'}], status: 'ready'}
  const orders = [{status: 'shipped'}, {status: 'confirmed'}, meal].map(order)
  expect(orders.map(sellerCanCancel)).toEqual([false, true, true])
})

test('an order that belongs to a booking is cancelled by neither side', () => {
  const orders = [{}, {fulfillmentType: 'service'}].map(more => order({status: 'pending', ...more}))
  expect(orders.map(canCallOff)).toEqual([true, false])
  expect(orders.map(sellerCanCancel)).toEqual([true, false])
})

const lesson = {...card, fulfillmentType: 'service', serviceStartsAt: '2026-03-05T14:00:00Z'}
const meal = {...card, items: [{title: 'Harira'}]}
const cash = {paymentMethod: 'cod', paidAt: '2026-03-03'}

test.each<[string, object, boolean]>([
  ['a parcel that is packed', {...card, status: 'confirmed'}, false],
  ['a parcel on its way', {...card, status: 'shipped'}, true],
  ['a paid lesson before its start', {...lesson, status: 'confirmed', now: '13:59'}, false],
  ['a paid lesson after its start', {...lesson, status: 'confirmed', now: '14:01'}, true],
  ['a lesson to be paid there', {...lesson, ...cash, status: 'confirmed', now: '14:01'}, false],
  ['a lesson that was cancelled', {...lesson, status: 'cancelled', now: '14:01'}, false],
  ['a meal that no kitchen has taken', {...meal, status: 'paid'}, false],
  ['a meal that is cooked', {...meal, status: 'preparing'}, true],
  ['a meal that was fetched', {...meal, status: 'picked_up'}, true],
  ['a part given back by card', {...card, status: 'partially_refunded'}, true],
  ['all given back by card', {...card, status: 'refunded'}, false],
  // That is only the shop's word.
  ['all given back in cash', {...cash, status: 'refunded'}, true],
])('about %s one can complain: %o, %s', (_name, {now = '12:00', ...more}: {now?: string}, may) => {
  expect(canComplain(order(more), Date.parse(`2026-03-05T${now}:00Z`))).toBe(may)
})
