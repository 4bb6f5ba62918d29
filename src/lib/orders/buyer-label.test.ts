import {expect, test} from 'vitest'
import {HOUR} from '@/base/time'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {buyerLabelOf} from './buyer-label'

const inHours = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString()
const MEAL = {items: [{title: 'Tajine'}]}

test.each([
  [{status: 'paid'}, 'Paid'],
  [{status: 'pending', paymentMethod: 'cod'}, 'Waiting for the shop'],
  [{status: 'pending', paymentMethod: 'stripe'}, 'Not paid yet'],
  [{status: 'paid', ...MEAL}, 'Waiting for the kitchen'],
  [{status: 'received'}, 'Waiting for the kitchen'],
  [{status: 'preparing'}, 'Being cooked'],
  // The kitchen says yes tonight to what it cooks tomorrow.
  [{status: 'preparing', scheduled_for: inHours(14)}, 'Confirmed'],
  [{status: 'preparing', scheduled_for: inHours(0.5)}, 'Being cooked'],
  // Nobody sets out before the shop has said yes.
  [{status: 'confirmed', deliveryMethod: 'pickup'}, 'Being prepared'],
  [
    {status: 'confirmed', confirmedAt: '2026-01-01', deliveryMethod: 'pickup'},
    'You can pick it up',
  ],
  [{status: 'delivered', deliveryMethod: 'pickup'}, 'Picked up'],
  [{status: 'delivered', fulfillment: 'pickup', ...MEAL}, 'Picked up'],
  [{status: 'beamed'}, undefined],
  [{status: 'beamed', ...MEAL}, undefined],
])('%j is "%s" for its buyer', (order, words) => {
  expect(buyerLabelOf(order as unknown as CommerceOrder)?.message).toBe(words)
})
