import {beforeEach, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {coerceStore} from '@/lib/food/api/records'
import type {BasketLine} from '@/lib/food/basket'
import {isSpineInboxOpen, spineInboxSummons} from '@/state/messages/inbox-island/inbox'
import {hubEntries, pushHubPage} from '@/state/shell/hub/entries'
import {
  changeFood,
  changeWishes,
  endBasket,
  getFood,
  instructionsAt,
  openEatKitchen,
  openEatOrder,
  possibleWishes,
} from './food-page'

beforeEach(() => void resetAccountData())
const kitchen = (handle: string) => coerceStore({handle})
const line = {key: 'a', qty: 1} as BasketLine

test('a basket stays with its kitchen, and the place with its buyer', () => {
  openEatKitchen(kitchen('one'), {lat: 1, lng: 2})
  expect([isSpineInboxOpen(), spineInboxSummons().page]).toEqual([true, 'eat'])
  const time = '2030-01-01T12:00:00.000Z'
  changeFood({lines: [line]})
  changeWishes({time})
  openEatKitchen(kitchen('one'), {lat: 5, lng: 5})
  const kept = {lines: [line], spot: {lat: 1}, step: {name: 'menu'}, wishes: {time}}
  expect(getFood()).toMatchObject(kept)
  openEatKitchen(kitchen('two'))
  expect(getFood()).toMatchObject({lines: [], kitchen: {handle: 'two'}})
  // Said with a dish that was never chosen.
  changeWishes({time})
  openEatKitchen(kitchen('two'))
  expect(getFood().wishes.time).toBeUndefined()
  openEatKitchen({...kitchen('two'), handle: ''})
  expect(getFood().kitchen?.handle).toBe('two')
})

test('a basket waits for its buyer while others have the phone, who see nothing of it', () => {
  openEatKitchen(kitchen('one'))
  changeFood({lines: [line]})
  resetAccountData({left: 'amina', entered: 'zineb'})
  expect(getFood()).toMatchObject({lines: [], kitchen: null})
  resetAccountData({left: 'zineb', entered: 'amina'})
  expect(getFood()).toMatchObject({lines: [line], kitchen: {handle: 'one'}})
})

test('what a kitchen offers no longer is no part of an order', () => {
  changeWishes({tip: 5, time: '2030-01-01T12:00:00.000Z', pay: 'card'})
  const {wishes} = getFood()
  const times = [wishes.time]
  const able = coerceStore({handle: 'k', tips: {enabled: true}, allow_scheduled: true, times})
  const at = Date.parse(wishes.time!)
  expect(possibleWishes(able, wishes, true, at - 1)).toEqual(wishes)
  expect(possibleWishes(able, wishes, true, at)).toEqual({...wishes, time: undefined})
  // Not every kitchen that is open lists its hours.
  expect(possibleWishes({...able, times: []}, wishes, true, at - 1)).toEqual(wishes)
  const bare = {tip: 0, time: undefined, pay: 'cod'}
  expect(possibleWishes(kitchen('k'), wishes, false, at - 1)).toMatchObject(bare)
})

test('an order opens once over what the island shows, and each of two keeps its payment page', () => {
  openEatOrder('')
  expect(isSpineInboxOpen()).toBe(false)
  endBasket(getFood().lines, 'a', 'https://pay.test/a')
  // One more dish was put into the basket before the answer came.
  endBasket([], 'b', 'https://pay.test/b')
  pushHubPage({name: 'ride'})
  openEatOrder('a')
  openEatOrder('a')
  expect(hubEntries().map(({route}) => route.name)).toEqual(['home', 'ride', 'eat'])
  openEatOrder('b')
  const payPages = {a: 'https://pay.test/a', b: 'https://pay.test/b'}
  expect(getFood()).toMatchObject({payPages, step: {orderId: 'b'}})
})

test('an answer empties the basket that it is for, and leaves another one alone', () => {
  openEatKitchen(kitchen('one'))
  const lines = [line]
  changeFood({lines})
  openEatKitchen(kitchen('two'))
  const next = [{...line, key: 'b'}]
  changeFood({lines: next})
  endBasket(lines, 'order')
  expect(getFood()).toMatchObject({lines: next, step: {name: 'menu'}})
  // Somebody went back for a soup, and for one more of the same.
  changeFood({lines: [{...line, qty: 2}, ...next]})
  endBasket(lines, 'order')
  expect(getFood()).toMatchObject({lines: [line, ...next], step: {name: 'menu'}})
  endBasket(getFood().lines, 'order')
  expect(getFood()).toMatchObject({lines: [], step: {name: 'live', orderId: 'order'}})
})

test('what the courier is told of one door is not said of another', () => {
  const [home, work] = [
    {lat: 34.02, lng: -6.83},
    {lat: 34.05, lng: -6.8},
  ]
  changeWishes({instructions: 'Third floor', saidOf: home})
  const at = (drop?: typeof home) => instructionsAt(getFood().wishes, drop)
  expect([at(home), at(work), at()]).toEqual(['Third floor', '', 'Third floor'])
})
