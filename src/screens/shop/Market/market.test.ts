import {i18n, type MessageDescriptor} from '@lingui/core'
import {expect, test, vi} from 'vitest'
import {money} from '@/components/trade/money'
import type {FoodStore} from '@/lib/food/api/records'
import type {Stall} from '@/lib/shop/api/stalls'
import type {MarketThing, ThingRibbon} from '@/lib/shop/market/things'
import type {CommerceOrder} from '@/lib/trade/api/types'
import type {Street} from '@/state/shop/market/street'
import {streetLines} from '@/state/shop/market/street-lines'
import {type Held, hold} from './hold'
import {bookingWords, foodWords, whenWords} from './words'
import {yourThings} from './your-things'

vi.mock('@/locale/device', () => ({getLocales: () => [{languageTag: 'en-GB'}]}))
i18n.loadAndActivate({locale: 'en', messages: {}})
const translate = (message: MessageDescriptor) => i18n._(message)

const now = new Date(2026, 11, 23, 21, 30)
const inHours = (hours: number) => new Date(now.getTime() + hours * 3_600_000).toISOString()

const order = (id: string, changes: Partial<CommerceOrder> = {}): CommerceOrder => ({
  id,
  status: 'pending',
  sellerHandle: 'naji.test',
  total: 240.5,
  currency: 'EUR',
  paymentMethod: 'cod',
  createdAt: inHours(-1),
  ...changes,
})
const booking = (id: string, from: number, to: number) => ({
  id,
  startsAt: inHours(from),
  endsAt: inHours(to),
  serviceTitle: 'Haircut',
})

const means = {translate, now, openOrder: vi.fn(), openMeal: vi.fn(), openBooking: vi.fn()}

test('what the user waits for is told once, as it stands', () => {
  const items = yourThings(
    {
      foodOrders: [order('1', {status: 'ready', sellerStoreName: 'Dar Naji'})],
      orders: [
        order('1', {status: 'confirmed'}),
        order('2'),
        order('3', {status: 'shipped', sellerDisplayName: 'Naji'}),
        order('4', {status: 'paid', paymentMethod: 'stripe', sellerHandle: undefined}),
        order('5', {status: 'delivered'}),
        order('6', {status: 'confirmed', paymentMethod: 'stripe'}),
        order('7', {paymentMethod: 'stripe'}),
        order('8', {fulfillmentType: 'service'}),
      ],
      bookings: [booking('1', -1, 1), booking('2', -2, -0.1), booking('3', 24, 25)],
    },
    means,
  )
  expect(items.map(({key, title, line, tone}) => [key, title, line, tone])).toEqual([
    ['o:1', 'Food from Dar Naji', 'Ready', 'moving'],
    ['o:2', 'From naji', 'Waiting for the shop', 'moving'],
    ['o:3', 'From Naji', 'Have €240.50 ready in cash', 'cash'],
    ['o:4', 'From a shop', 'Waiting for the shop', 'moving'],
    ['o:6', 'From naji', 'The shop is preparing it', 'moving'],
    ['o:7', 'From naji', 'Not paid yet', 'moving'],
    ['b:1', 'Haircut', 'Today at 20:30', 'soon'],
    ['b:3', 'Haircut', 'Tomorrow at 21:30', 'soon'],
  ])
  items[2].onPress()
  items[6].onPress()
  expect([means.openOrder.mock.lastCall, means.openBooking.mock.lastCall]).toEqual([['3'], ['1']])
})

test('what is fetched can be had with the shop’s yes, for so much in cash', () => {
  const confirmedAt = inHours(-1)
  const fetched = order('1', {status: 'confirmed', confirmedAt, deliveryMethod: 'pickup'})
  const [item] = yourThings({foodOrders: [], orders: [fetched], bookings: []}, means)
  expect(item.line).toBe('You can pick it up · €240.50')
})

test('eight things are enough', () => {
  const some = (count: number, from: number) =>
    Array.from({length: count}, (_, i) => order(String(from + i)))
  const bookings = [booking('1', 1, 2)]
  const items = yourThings({foodOrders: some(5, 0), orders: some(4, 10), bookings}, means)
  expect(items.map(({key}) => key.slice(2)).join()).toBe('0,1,2,3,4,10,11,12')
})

test('a booking later in the week tells its day', () => {
  expect(whenWords(inHours(72), translate, now)).toBe('Sat 26 Dec · 21:30')
  const asked = {...booking('1', 72, 73), status: 'pending_confirmation'}
  expect(bookingWords(asked, translate, now)).toBe('Sat 26 Dec · 21:30 · Waiting for the seller')
  const startsAt = '2020-12-26T12:00:00Z'
  const away = {startsAt, endsAt: startsAt, timezone: 'Pacific/Kiritimati'}
  expect(bookingWords(away, translate, now)).toMatch(
    /^Sun 27 Dec, 0?2:00.* · Local time in Kiritimati$/,
  )
  expect(foodWords('accepted', translate)).toBe(foodWords('paid', translate))
  expect(foodWords('received', translate)).toBe('Waiting for the kitchen')
  expect(foodWords('shipped', translate)).not.toBe(foodWords('lost', translate))
})

test.each([
  [15, '€15'],
  [15.25, '€15.25'],
  [1200, '€1,200'],
])('%d costs %s', (amount, text) => {
  expect(money(amount, 'EUR')).toBe(text)
})

test('a list that is loaded anew stays until there is enough in its place', () => {
  const held: Held<string> = {items: []}
  const show = (of: string, ready: string, enough = 3) =>
    hold(held, of, [...ready], enough).join('')
  expect([show('all', 'a'), show('all', 'abcd')]).toEqual(['a', 'abcd'])
  expect([show('all', ''), show('all', 'xa'), show('all', 'xab')]).toEqual(['abcd', 'abcd', 'xab'])
  expect(show('deals', '')).toBe('')
  expect([show('deals', 'a'), show('deals', '', 0)]).toEqual(['a', ''])
})

const thing = (title: string, ribbon: ThingRibbon | null) =>
  ({key: title, title, ribbon, seller: {name: 'Naji'}}) as MarketThing

test('the street tells what is new, one line each', () => {
  const open = vi.fn()
  const openKitchen = vi.fn()
  const tell = (street: Street) => streetLines(street, {translate, open, openKitchen})
  const kitchen = {handle: 'dar', name: 'Dar', open_now: true, eta_minutes: 35} as FoodStore
  const deal = thing('Lamp', {kind: 'off', value: 20})
  const lines = tell({
    stalls: [{openNow: true}, {openNow: null}] as Stall[],
    kitchens: [{...kitchen, eta_minutes: null}, {...kitchen, accepting_orders: false}, kitchen],
    things: [
      thing('Bowl', {kind: 'left', value: 2}),
      thing('Rug', null),
      deal,
      thing('Vase', {kind: 'off', value: 50}),
      thing('Book', {kind: 'new'}),
    ],
  })
  expect(lines.map(({text}) => text)).toEqual([
    '1 shop is open now',
    'Dar delivers in 35 minutes',
    'Lamp costs 20% less at Naji',
    'New at Naji: Book',
    'Only 2 left at Naji: Bowl',
  ])
  expect(lines[0].onPress).toBeUndefined()
  lines[1].onPress!()
  lines[2].onPress!()
  expect(openKitchen).toHaveBeenCalledWith(kitchen)
  expect(open).toHaveBeenCalledWith(deal)
  expect(tell({stalls: [], kitchens: [], things: [thing('Rug', null)]})).toEqual([])
})
