import {expect, test, vi} from 'vitest'
import type {Booking} from '@/lib/bookings/api/record'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {cardPayoutOf, ledgerOf} from './ledger'
import {isAhead, serverMoves} from './moves'
import {REFUSED_REASON} from './refused'
import {mergeSales, saleFromBooking, saleFromOrder, sellerStatusOf, stepOf} from './sale'
import {groupSales} from './stages'

const NOW = new Date('2026-05-08T10:00:00Z')

const order = (id: string, more: object = {}) =>
  ({
    id,
    status: 'pending',
    createdAt: '2026-05-02T10:00:00Z',
    total: 240,
    currency: 'MAD',
    paymentMethod: 'cod',
    ...more,
  }) as CommerceOrder
const booking = (id: string, more: object = {}) =>
  ({
    id,
    status: 'pending_confirmation',
    totalCents: 2500,
    currency: 'MAD',
    startsAt: '2026-05-08T09:00:00Z',
    endsAt: '2026-05-08T10:00:00Z',
    ...more,
  }) as Booking

const card = {paymentMethod: 'stripe', paidAt: '2026-05-02T10:01:00Z'}

test.each<[string, object, string]>([
  ['a new order', {}, 'to_confirm'],
  ['one for food', {status: 'received'}, 'to_confirm'],
  ['confirmed by nobody', {status: 'confirmed'}, 'to_confirm'],
  ['confirmed', {status: 'confirmed', confirmedAt: '2026-05-02T11:00:00Z'}, 'open'],
  ['sent', {status: 'shipped'}, 'open'],
  ['delivered', {status: 'delivered'}, 'paid'],
  ['refused', {status: 'cancelled', sellerNotes: REFUSED_REASON}, 'refused'],
  ['called off', {status: 'cancelled', sellerNotes: 'Sold out'}, 'cancelled'],
  ['in dispute, with the cash at its seller’s', {status: 'disputed', deliveredAt: 'x'}, 'paid'],
  ['in dispute before it has arrived', {status: 'disputed'}, 'cancelled'],
  ['unknown', {status: 'lost_at_sea'}, 'cancelled'],
])('an order that is %s', (_, more, state) => {
  expect(saleFromOrder(order('a', more)).state).toBe(state)
})

test.each<[string, object, string]>([
  ['new and paid by card', {...card, status: 'paid'}, 'pending'],
  ['confirmed by nobody', {status: 'confirmed'}, 'pending'],
  ['a new meal', {status: 'received'}, 'received'],
  ['of a booking', {...card, status: 'paid', fulfillmentType: 'service'}, 'paid'],
  ['on its way', {...card, status: 'shipped'}, 'shipped'],
])('its seller reads of an order that is %s: %o, %s', (_, more, status) => {
  expect(sellerStatusOf(order('a', more))).toBe(status)
})

test.each<[string, object, string | undefined]>([
  ['a new meal', {status: 'received'}, 'confirm'],
  ['paid, and confirmed by nobody', {...card, status: 'confirmed'}, 'confirm'],
  ['cooked', {status: 'ready'}, 'send'],
  ['refunded in part', {status: 'partially_refunded'}, 'done'],
  ['left at the card sheet', {paymentMethod: 'stripe'}, undefined],
  ['of a booking', {fulfillmentType: 'service'}, undefined],
  ['of a booking that is over', {fulfillmentType: 'service', status: 'completed'}, 'done'],
])('what its seller has to do with an order that is %s', (_, more, step) => {
  expect(stepOf(order('a', more))).toBe(step)
})

test('odd records still make a sale', () => {
  const odd = order('a', {quantity: 'x', total: 'soon', currency: undefined, productTitle: ' '})
  expect(saleFromOrder(odd)).toMatchObject({quantity: 1, total: 0, currency: 'USD', title: ''})
  const shippingAddress = {name: ' ', line1: '3 rue Longue', line2: ''}
  expect(
    saleFromOrder(order('a', {shippingAddress, quantity: '3', buyerHandle: 'lea.test'})),
  ).toMatchObject({buyerName: 'lea.test', address: '3 rue Longue', quantity: 3})
})

test('nothing is counted twice, and no checkout that was left', () => {
  const orders = [
    order('o1'),
    order('o2', {paymentMethod: 'stripe'}),
    order('o3'),
    order('o3'),
    order('o4', card),
    order('o5', {fulfillmentType: 'service'}),
    // Somebody said yes to it all the same.
    order('o6', {paymentMethod: 'stripe', status: 'confirmed', confirmedAt: '2026-05-02'}),
  ]
  const bookings = [
    booking('b1', {orderId: 'o1'}),
    booking('b1', {orderId: 'o1'}),
    booking('b2', {status: 'rescheduled', orderId: 'o3'}),
  ]
  expect(mergeSales(orders, bookings).map(({id}) => id)).toEqual(['o3', 'o4', 'b1'])
})

test('a booking is paid by card once all of it was taken', () => {
  const sale = (more: object) => saleFromBooking(booking('b', more))
  expect(sale({totalCents: 0}).pay).toBe('visit')
  expect(sale({depositCapturedCents: 1000})).toMatchObject({pay: 'visit', captured: 10, total: 25})
  const whole = {depositCapturedCents: 1000, balanceCapturedCents: 1500, status: 'completed'}
  const released = (completedAt?: string) => sale({...whole, completedAt}).cardReleaseAt
  expect(released('2026-05-08T10:05:00Z')).toBe('2026-05-15T10:00:00.000Z')
  expect(released('2026-05-20T10:05:00Z')).toBe('2026-05-20T10:05:00.000Z')
  expect(released()).toBeNull()
})

test('each sale stands in one stage, what comes first on top', () => {
  const confirmed = {status: 'confirmed', confirmedAt: '2026-05-02T11:00:00Z'}
  vi.stubEnv('TZ', 'Africa/Casablanca')
  const abroad = {status: 'confirmed', timezone: 'America/New_York'}
  const sales = mergeSales(
    [
      order('late', {createdAt: 'soon'}),
      order('new'),
      order('old', {createdAt: '2026-05-01'}),
      order('packed', confirmed),
      order('sent', {status: 'shipped'}),
      order('done1', {status: 'completed'}),
      order('done2', {status: 'completed'}),
    ],
    [
      // Half past midnight for the seller, and still the day before for who booked it.
      booking('night', {...abroad, startsAt: '2026-05-08T23:30:00Z'}),
      booking('evening', {...abroad, startsAt: '2026-05-08T20:30:00Z'}),
    ],
  )
  sales.find(({id}) => id === 'done2')!.at = '2026-05-07T10:00:00Z'
  const stages = Object.values(groupSales(sales, NOW)).map(all => all.map(({id}) => id))
  vi.unstubAllEnvs()
  expect(stages).toEqual([
    ['old', 'new', 'late'],
    ['packed', 'evening'],
    ['sent', 'night'],
    ['done2', 'done1'],
  ])
})

test('a seller refuses before a visit, and misses somebody after its start', () => {
  const open = (startsAt: string) => saleFromBooking(booking('b', {status: 'confirmed', startsAt}))
  expect(serverMoves(open(NOW.toISOString()), NOW)).toEqual(['paid', 'no_show'])
  expect(serverMoves(open('2026-05-08T10:00:01Z'), NOW)).toEqual(['paid', 'refused'])
  // Who came a little early is served.
  expect(isAhead(open('2026-05-08T10:05:00Z'), NOW)).toBe(false)
  expect(isAhead(open('2026-05-08T10:30:00Z'), NOW)).toBe(true)
  // Of a stay, the last night counts.
  const nights = (at: string, unitCount: number) => isAhead({...open(at), unitCount}, NOW)
  expect(nights('2026-05-08T09:00:00Z', 1)).toBe(false)
  expect(nights('2026-05-07T09:00:00Z', 3)).toBe(true)
  expect(nights('2026-05-06T09:00:00Z', 3)).toBe(false)
  const moves = (more: object) => serverMoves(saleFromOrder(order('a', more)), NOW)
  expect(moves({status: 'confirmed'})).toEqual(['confirm', 'refused'])
  expect(moves({status: 'shipped'})).toEqual(['paid'])
  expect(moves({status: 'pending', paymentMethod: 'stripe'})).toEqual([])
  expect(moves({status: 'constructor'})).toEqual([])
  expect(moves({status: 'received', items: [{id: 'soup'}]})).toEqual(['confirm', 'refused'])
})

test.each([
  [{paymentMode: 'on_arrival', noShowFeeCents: 5000}, 0],
  [{paymentMode: 'card_hold', noShowFeeCents: 5000}, 50],
  [{paymentMode: 'card_hold'}, undefined],
  [{paymentMode: 'card_hold', noShowFeeCents: 5000, customerDid: null}, 0],
])('of a buyer who doesn’t come, %o takes %s', (terms, fee) => {
  const {agreedFee} = saleFromBooking(booking('b', {customerDid: 'did:plc:lea', ...terms}))
  expect(agreedFee).toBe(fee)
})

test('the ledger keeps currencies apart, and cents whole', () => {
  const done = {status: 'completed'}
  const sales = mergeSales(
    [
      order('a', {...done, total: 0.1}),
      order('b', {...done, total: '0.2'}),
      order('c', {status: 'shipped', total: 5}),
      order('d', {...done, ...card}),
      order('e', {...card, status: 'cancelled', sellerNotes: REFUSED_REASON, total: 7}),
      order('f', {...done, currency: 'EUR', total: 9}),
      order('g'),
    ],
    [booking('h', {status: 'no_show'})],
  )
  expect(ledgerOf(sales)).toEqual([
    {
      currency: 'EUR',
      collected: 9,
      owed: 0,
      lost: 0,
      counts: {collected: 1, owed: 0, lost: 0},
    },
    {
      currency: 'MAD',
      collected: 0.3,
      owed: 5,
      lost: 32,
      counts: {collected: 2, owed: 1, lost: 2},
    },
  ])
})

test('a deposit that came by card is no cash', () => {
  const deposit = {depositCapturedCents: 1000, totalCents: 2500}
  const of = (more: object) => ledgerOf([saleFromBooking(booking('d', {...deposit, ...more}))])[0]
  expect(of({status: 'completed'})).toMatchObject({collected: 15, counts: {collected: 1}})
  expect(of({status: 'confirmed'})).toMatchObject({owed: 15})
  expect(of({status: 'no_show'})).toMatchObject({lost: 15})
  const refused = {status: 'cancelled_seller', cancelledReason: REFUSED_REASON}
  expect(of(refused)).toMatchObject({lost: 25})
})

test('of a meal that a courier brings for cash, what they keep never counts for the kitchen', () => {
  const dispatch = {request: {status: 'delivered', settle: 111}}
  const meal = order('m', {status: 'delivered', total: 126, items: [{title: 'Soup'}], dispatch})
  expect(ledgerOf([saleFromOrder(meal)])[0]).toMatchObject({collected: 111})
})

test('card money comes on the Friday after its release', () => {
  const payout = (more: object) => cardPayoutOf(saleFromOrder(order('a', {...card, ...more})), NOW)
  expect(payout({paymentMethod: 'cod'})).toBeNull()
  expect(payout({status: 'shipped'})).toEqual({when: 'after'})
  const delivered = (deliveredAt: string) => payout({status: 'delivered', deliveredAt})
  expect(delivered('2026-05-01T10:00:00Z')).toEqual({when: 'on', day: '2026-05-08'})
  expect(delivered('2026-05-02T10:00:00Z')).toEqual({when: 'on', day: '2026-05-15'})
  expect(delivered('2026-04-20T10:00:00Z')).toEqual({when: 'none'})
  expect(delivered('soon')).toEqual({when: 'none'})
})
