import {expect, test} from 'vitest'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {lettersOf} from './shared-moves'

const order = (more: object) =>
  ({id: 'o', total: 10, createdAt: '2026-03-01T10:00:00Z', ...more}) as CommerceOrder
const pending = order({status: 'pending', paymentMethod: 'cod'})
const paid = order({status: 'paid', paymentMethod: 'stripe'})
const confirmed = order({status: 'confirmed', confirmedAt: '2026-03-01T11:00:00Z'})
const shipped = order({
  status: 'shipped',
  paymentMethod: 'stripe',
  paidAt: '2026-03-01T10:01:00Z',
})
const unpaid = order({status: 'pending', paymentMethod: 'stripe'})
const shippedForCash = order({status: 'shipped', paymentMethod: 'cod'})
const meal = order({status: 'received', paymentMethod: 'cod'})
const mealOnItsWay = order({status: 'out_for_delivery', paymentMethod: 'stripe'})

test.each([
  ['nothing', [], ''],
  ['two to confirm', [pending, paid], 'CX'],
  ['one that nobody paid', [unpaid], 'X'],
  ['one to send', [confirmed], 'SX'],
  ['one to confirm and one on its way', [pending, shipped], ''],
  ['two to confirm and to send', [pending, confirmed], 'X'],
  ['one on its way, paid by card', [shipped], 'D'],
  ['two on their way, one for cash', [shipped, shippedForCash], 'K'],
  ['a meal among the others', [pending, meal], 'X'],
  ['a meal on its way', [mealOnItsWay], ''],
])('%s', (_name, orders, letters) => {
  expect(lettersOf(orders).join('')).toBe(letters)
})
