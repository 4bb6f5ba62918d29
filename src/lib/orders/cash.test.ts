import {expect, test} from 'vitest'
import type {Job} from '@/lib/team/api/jobs'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {cashPendingJob, stepsToDelivered} from './cash'

const meal = {items: [{title: 'Tajine', quantity: 1}], fulfillment: 'delivery'}
const confirmedAt = '2027-01-01T10:00:00Z'

test.each([
  ['goods without a yes', {status: 'pending'}, ''],
  ['goods that nobody had sent', {status: 'confirmed', confirmedAt}, 'delivered'],
  ['goods on their way', {status: 'shipped'}, 'delivered'],
  ['a meal that is still cooked', {...meal, status: 'preparing'}, ''],
  ['a meal that nobody had sent out', {...meal, status: 'ready'}, 'out_for_delivery delivered'],
  ['a meal that is fetched', {...meal, status: 'ready', fulfillment: 'pickup'}, ''],
  ['a meal that was confirmed before', {...meal, status: 'delivered'}, ''],
])('whoever comes back with the cash of %s', (_, more, steps) => {
  const order = {id: 'o', paymentMethod: 'cod', ...more} as unknown as CommerceOrder
  const job = {orderId: 'o', status: 'done', isCod: true, duty: 'delivery'} as Job
  expect(stepsToDelivered(order).join(' ')).toBe(steps)
  expect(cashPendingJob([job], order)).toBe(steps ? job : undefined)
})
