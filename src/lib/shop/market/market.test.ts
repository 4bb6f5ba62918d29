import {expect, test, vi} from 'vitest'
import {coerceStore, type FoodStore} from '@/lib/food/api/records'
import type {Stall} from '@/lib/shop/api/stalls'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {daypartOf, isInLane, laneOrder, lanesWith} from './lanes'
import {thingHeroRect} from './thing-key'
import {interleave, thingOfKitchen, thingOfProduct, thingOfService} from './things'

vi.mock('@/locale/device', () => ({getLocales: () => []}))

const DAY = 24 * 60 * 60_000
const ago = (days: number) => new Date(Date.now() - days * DAY).toISOString()
const none = new Map<string, Stall>()

const lamp: CommerceProduct = {
  id: '1',
  sellerDid: 'did:plc:naji',
  sellerHandle: 'naji.mirvak.test',
  title: 'Copper lamp',
  price: 100,
  currency: 'MAD',
  images: [],
  stock: 10,
  status: 'active',
  createdAt: ago(30),
}
const sold = {kind: 'word', word: 'soldOut'}
const price = (amount: number, strike: number | null = null) => ({
  kind: 'price',
  currency: 'MAD',
  amount,
  strike,
})

test.each<[string, Partial<CommerceProduct>, object | null, object]>([
  ['sold out, however cheap', {stock: 0, compareAtPrice: 200}, null, sold],
  ['sold out by its status', {status: 'sold_out'}, null, sold],
  ['4 % less', {price: 96, compareAtPrice: 100}, null, price(96)],
  ['5 % less', {price: 95, compareAtPrice: 100}, {kind: 'off', value: 5}, price(95, 100)],
  ['free', {price: 0, compareAtPrice: 100}, null, price(0)],
  ['a deal of two', {stock: 2, compareAtPrice: 200}, {kind: 'off', value: 50}, price(100, 200)],
  ['the last two', {stock: 2, createdAt: ago(1)}, {kind: 'left', value: 2}, price(100)],
  ['not counted', {stock: -1}, null, price(100)],
  ['new', {createdAt: ago(6)}, {kind: 'new'}, price(100)],
  ['of a date that is none', {createdAt: 'yesterday'}, null, price(100)],
])('a product that is %s', (_, changes, ribbon, tag) => {
  expect(thingOfProduct({...lamp, ...changes}, none)).toMatchObject({ribbon, tag})
})

const stall = (name: string, changes?: Partial<Stall>) =>
  new Map([
    [
      lamp.sellerDid,
      {name, handle: 'naji.mirvak.test', avatar: 'stall', openNow: true, ...changes},
    ],
  ]) as Map<string, Stall>

test.each<[Map<string, Stall>, Partial<CommerceProduct>, string | undefined, string | null]>([
  [none, {}, 'naji', null],
  [none, {sellerDisplayName: ' Naji ', sellerAvatar: 'own'}, 'Naji', 'own'],
  [stall('Dar Naji'), {sellerDisplayName: 'Naji', sellerAvatar: 'own'}, 'Dar Naji', 'stall'],
  [stall('My store'), {sellerDisplayName: 'Naji', sellerAvatar: 'own'}, 'Naji', 'own'],
  [stall('My store', {handle: null}), {sellerHandle: undefined}, 'My store', 'stall'],
  [stall('Dar Naji'), {sellerName: 'Naji’s bakery', sellerAvatar: 'own'}, 'Naji’s bakery', 'own'],
  [none, {sellerHandle: undefined}, undefined, null],
])('a seller is called by the best name there is', (stalls, changes, name, avatar) => {
  const thing = thingOfProduct({...lamp, ...changes}, stalls)
  expect(thing?.seller.name).toBe(name)
  expect(thing?.seller.avatar ?? null).toBe(avatar)
})

const kitchen = coerceStore({handle: 'dar.test', name: 'Dar', distance_km: 1.2})

test.each<[Partial<FoodStore>, object, object | null]>([
  [{eta_minutes: 35, lead_minutes: 15}, {kind: 'minutes', minutes: 35}, {kind: 'open'}],
  [{lead_minutes: 15}, {kind: 'minutes', minutes: 15}, {kind: 'open'}],
  [{eta_minutes: 0}, {kind: 'minutes', minutes: 20}, {kind: 'open'}],
  [{accepting_orders: false}, {kind: 'word', word: 'closed'}, null],
  [{open_now: false, eta_minutes: 35}, {kind: 'word', word: 'closed'}, null],
])('a kitchen with %j', (changes, tag, ribbon) => {
  const thing = thingOfKitchen({...kitchen, ...changes})
  expect(thing).toMatchObject({key: 'k:dar.test', tag, ribbon, km: 1.2})
})

test('the hour decides what comes first', () => {
  const parts = [4, 5, 11, 15, 18, 22, 23].map(daypartOf)
  expect(parts).toEqual(['night', 'morning', 'noon', 'afternoon', 'evening', 'evening', 'night'])
  expect(laneOrder(14)).toEqual(['all', 'food', 'goods', 'services', 'deals', 'stays', 'digital'])
})

test('a thing stands in the lanes that it fits, and a lane without any is left out', () => {
  const talk = {...lamp, durationMinutes: 60}
  const things = [
    thingOfProduct({...lamp, compareAtPrice: 200}, none)!,
    thingOfProduct({...lamp, deliveryMethod: 'digital'}, none)!,
    thingOfService(talk, none, true)!,
  ]
  expect(lanesWith(things, laneOrder(14))).toEqual(['all', 'goods', 'deals', 'stays', 'digital'])
  expect(things.map(thing => isInLane(thing, 'goods'))).toEqual([true, false, false])
  expect(things[2]).toMatchObject({key: 'y:1', minutes: null, tag: {kind: 'night'}})
  expect(thingOfService(talk, none, false)).toMatchObject({key: 's:1', minutes: 60})
  const free = {tag: {kind: 'word', word: 'free'}}
  expect(thingOfService({...talk, price: 0}, none, false)).toMatchObject(free)
})

test('lists are mixed one by one', () => {
  expect(interleave(['ABC', 'D', 'EF'].map(list => [...list])).join('')).toBe('ADEBFC')
  expect(interleave([])).toEqual([])
})

test('a picture lands in its own shape, however narrow it claims to be', () => {
  expect(thingHeroRect(390, 0.75)).toEqual({x: 0, y: 0, width: 390, height: 520})
  expect(thingHeroRect(390, 0).height).toBe(1560)
})
