import {expect, test} from 'vitest'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {canRefund, canReturn} from './rules'

const order = (more: object) =>
  ({id: 'o', total: 10, createdAt: '2026-03-01T10:00:00Z', ...more}) as CommerceOrder
const card = {paymentMethod: 'stripe'}

test.each([
  ['goods that were sent', {...card, status: 'shipped'}, true],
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
