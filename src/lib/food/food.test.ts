import {expect, test} from 'vitest'
import {itemBody} from '@/lib/food/api/bodies'
import {coerceItem, coerceStore} from '@/lib/food/api/records'
import {readCheckout} from '@/lib/food/api/requests'
import {coerceHours, coerceSettings, settingsBody} from '@/lib/food/api/settings'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {dispatchStateOf, foodLinesOf, foodOrderExtras} from './order'
import {groupPickBounds} from './picks'

const order = (about: object) => about as CommerceOrder

test.each([
  [{required: true, min: 0, max: 1}, 1, 1],
  [{required: false, min: 5, max: 2}, 2, 2],
  [{required: false, min: 0, max: 0}, 0, Number.POSITIVE_INFINITY],
  [{required: false, min: 2, max: 99}, 2, Number.POSITIVE_INFINITY],
  [{required: true, min: 2, max: 5}, 2, 5],
])('%o wants %i to %d', (group, min, max) => {
  expect(groupPickBounds(group)).toEqual({min, max})
})

test('lines of an order are read from whatever holds them', () => {
  const lines = JSON.stringify([
    {title: ' ', product_title: 'Harira', qty: 0, modifiers: ['Hot', {id: 'm'}, 7], notes: 'now'},
    {quantity: 2},
    'Bread',
    {
      name: 'Tea',
      quantity: '3',
      price: '12.5',
      modifiers: [{title: 'Mint', price_delta_cents: 50}],
    },
  ])
  expect(foodLinesOf(order({lines}))).toEqual([
    {
      id: null,
      productId: null,
      title: 'Harira',
      quantity: 1,
      unitPrice: null,
      note: 'now',
      modifiers: [{id: null, name: 'Hot', priceDeltaCents: 0}],
    },
    {
      id: null,
      productId: null,
      title: 'Tea',
      quantity: 3,
      unitPrice: 12.5,
      note: null,
      modifiers: [{id: null, name: 'Mint', priceDeltaCents: 50}],
    },
  ])
  expect(foodLinesOf(null)).toEqual([])
})

test('extras: a way to get it, the money in cents, who brings it', () => {
  const extras = (about: object) => foodOrderExtras(order(about))
  expect(extras({deliveryMethod: 'pickup', status: 'ready'}).fulfillment).toBe('pickup')
  expect(extras({deliveryMethod: 'pickup', status: 'paid'}).fulfillment).toBeNull()
  expect(
    extras({deliveryMethod: 'pickup', status: 'ready', fulfillment: 'delivery'}),
  ).toMatchObject({
    fulfillment: 'delivery',
  })
  // 1.005 in binary is a little less.
  expect(extras({tip_amount: 1.005, deliveryFee: '4.35'})).toMatchObject({
    tipCents: 101,
    deliveryFeeCents: 435,
  })
  expect(extras({courier: {vehicle: 'Bicycle'}}).courier).toBeNull()
  const courier = {display_name: 'Anas', vehicle: 'Bicycle', plate: ' ', colour: 'green', etaMin: 4}
  expect(extras({dispatch: {courier}})).toMatchObject({
    courier: {name: 'Anas', phone: null, vehicle: 'Bicycle · green'},
    etaMinutes: 4,
  })
  // Whoever had said yes doesn't come any more: nobody calls them.
  const dispatch = {courier, request: {status: 'cancelled'}}
  expect(extras({status: 'out_for_delivery', dispatch}).courier).toBeNull()
  expect(
    extras({address: {lat: 1}, shippingAddress: {line1: 'Rue 3', city: 'Rabat'}}).address,
  ).toBeNull()
  expect(extras({shippingAddress: {line1: 'Rue 3', city: 'Rabat'}}).address?.text).toBe(
    'Rue 3, Rabat',
  )
})

test.each([
  [{status: 'open', request: {status: 'expired'}}, 'stopped'],
  [{status: 'picked_up'}, 'with_courier'],
  [{status: 'constructor'}, null],
  [undefined, null],
])('the dispatch %o is %s', (dispatch, state) => {
  expect(dispatchStateOf(order({dispatch}))).toBe(state)
})

test('a kitchen is open unless it says otherwise', () => {
  expect(coerceStore({handle: 'a'})).toMatchObject({open_now: true, delivery: null, name: 'a'})
  expect(coerceStore({open_now: null}).open_now).toBe(false)
  expect(coerceStore({}).accepting_orders).toBeUndefined()
  expect(coerceStore({delivery: '{"fee_cents": "900"}'}).delivery).toEqual({
    fee_cents: 900,
    minimum_cents: 0,
    radius_km: 0,
  })
  expect(coerceStore({place: {rating: 4, phone: '1'}, rating: 2, phone: '2'})).toMatchObject({
    rating: 4,
    place: {phone: '2'},
  })
})

test('a dish is there unless it says otherwise, and goes back as it came', () => {
  expect(coerceItem({status: 'draft'}).available).toBe(false)
  expect(coerceItem({status: 'draft', available: 1}).available).toBe(true)
  const modifier = {id: 'm', name: 'Hot', price_delta_cents: 5, available: false}
  const group = {id: 'g', name: 'How', required: true, min: 1, max: 99, modifiers: [modifier]}
  const dish = coerceItem({id: 7, name: 'Soup', price: '18', modifier_groups: [group]})
  expect(dish).toMatchObject({id: '7', title: 'Soup', price: 18, modifier_groups: [group]})
  const {id: _, ...input} = dish
  expect(itemBody(input)).toMatchObject({
    title: 'Soup',
    modifierGroups: [{id: 'g', modifiers: [{id: 'm', priceDeltaCents: 5, available: false}]}],
  })
})

test('hours keep what can be read', () => {
  const range = {open: '9:00', close: '12:30'}
  const hours = {
    '03': [range, {open: '9:5', close: '10:00'}],
    7: [range],
    '-1': [range],
    1.5: [range],
    0: 'x',
  }
  expect(coerceHours(hours)).toEqual({3: [range]})
  expect(coerceHours([range])).toBeNull()
})

test('settings have defaults, and only what is set goes out', () => {
  expect(coerceSettings({accepting: 0, tip_presets: [500, -1, 'x', '700']})).toMatchObject({
    accepting_orders: false,
    delivery_radius_km: 5,
    tip_presets_cents: [500, 700],
  })
  expect(settingsBody({hours: null, lat: 34, tz: null, minimum_cents: 0})).toEqual({
    hours: null,
    minimumCents: 0,
  })
})

test('a checkout answers with an order, or refuses', () => {
  const bare = readCheckout({success: true, data: {id: 'o', orderNumber: '7'}})
  expect(bare).toMatchObject({orderId: 'o', orderNumber: '7', order: {id: 'o'}, paid: false})
  expect(() => readCheckout({success: true})).toThrow('Not an order')
  expect(() => readCheckout({success: false, error: {code: 'CLOSED'}})).toThrow('Checkout failed')
})
