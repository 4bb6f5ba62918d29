import {expect, test} from 'vitest'
import {isCashHandOver} from '@/lib/orders/cash'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {serverMoves} from './moves'
import {flowOf, nextStepOf, stepBeside} from './next-step'
import {saleFromOrder} from './sale'

const CONFIRMED = {confirmedAt: '2026-05-02T10:00:00Z'}
const meal = {items: [{title: 'Msemen'}]}

/** Goes on until there is no further step. */
function road(more: object) {
  let order = {id: 'o', status: 'pending', total: 1, createdAt: '', ...more} as CommerceOrder
  const steps: string[] = [order.status]
  for (let next = nextStepOf(order); next && steps.length < 9; next = nextStepOf(order)) {
    order = {...order, ...CONFIRMED, status: next}
    steps.push(next)
  }
  return steps
}

test.each<[string, object, string]>([
  ['a cash order', {}, 'pending confirmed shipped delivered completed'],
  ['a card order', {status: 'paid'}, 'paid confirmed shipped delivered completed'],
  ['one that is fetched', {deliveryMethod: 'pickup'}, 'pending confirmed delivered completed'],
  [
    'one that nobody confirmed',
    {status: 'confirmed'},
    'confirmed confirmed shipped delivered completed',
  ],
  [
    'a meal',
    {...meal, status: 'received'},
    'received preparing ready out_for_delivery delivered completed',
  ],
  [
    'a meal that is fetched',
    {...meal, status: 'paid', fulfillment: 'pickup'},
    'paid preparing ready picked_up completed',
  ],
  ['a meal that is not paid', meal, 'pending'],
  [
    'a meal paid by card, whose record names no time of payment',
    {...meal, status: 'preparing', paymentMethod: 'stripe'},
    'preparing ready out_for_delivery delivered completed',
  ],
  ['what was refunded', {status: 'refunded'}, 'refunded'],
  ['what stands as a booking', {fulfillmentType: 'service'}, 'pending'],
])('%s goes from its first to its last step', (_, more, steps) => {
  expect(road(more).join(' ')).toBe(steps)
})

test.each<[string, object, string | undefined]>([
  ['a new order', {status: 'pending'}, undefined],
  ['a parcel', {...CONFIRMED, status: 'confirmed'}, 'shipped'],
  ['a parcel on its way', {status: 'shipped'}, undefined],
  ['what is fetched', {...CONFIRMED, status: 'confirmed', deliveryMethod: 'pickup'}, undefined],
  ['a new meal', {...meal, status: 'received'}, undefined],
  ['a meal in the kitchen', {...meal, status: 'preparing'}, 'ready'],
  ['a meal that is ready', {...meal, status: 'ready'}, 'out_for_delivery'],
  ['a meal to fetch', {...meal, status: 'ready', fulfillment: 'pickup'}, 'picked_up'],
  ['a meal on its way', {...meal, status: 'out_for_delivery'}, undefined],
  ['a meal that was eaten', {...meal, status: 'delivered'}, undefined],
])('the step that stands beside the answers to %s is due', (_, more, step) => {
  const order = {id: 'o', total: 1, createdAt: '', paymentMethod: 'cod', ...more} as CommerceOrder
  expect(stepBeside(order, serverMoves(saleFromOrder(order), new Date()))).toBe(step)
})

test('the bar shows the road that an order is on, and what left it alone', () => {
  const order = (more: object) =>
    ({status: 'shipped', paymentMethod: 'cod', ...more}) as CommerceOrder
  expect(flowOf(order({}))).toEqual(['pending', 'confirmed', 'shipped', 'delivered', 'completed'])
  expect(flowOf(order({status: 'disputed'}))).toEqual(['disputed'])
  expect(flowOf(order({...meal, status: 'ready', fulfillment: 'pickup'}))).toContain('picked_up')
  expect(isCashHandOver(order({}), 'delivered')).toBe(true)
  expect(isCashHandOver(order({paymentMethod: 'stripe'}), 'delivered')).toBe(false)
})
