import {expect, test} from 'vitest'
import {coerceItem, coerceStore} from '@/lib/food/api/records'
import {
  bestOfEach,
  inTurns,
  kitchenWith,
  matchOf,
  nearestKitchens,
  rankDishes,
  takingAhead,
  usable,
} from './dishes'

const kitchen = (name: string, wire = {}) =>
  coerceStore({
    handle: name,
    sellerDid: `did:${name}`,
    distance_km: 2,
    rating: 4.5,
    eta_minutes: 30,
    delivery: {fee_cents: 1000, minimum_cents: 2000},
    ...wire,
  })
const dish = (id: string, wire = {}) => coerceItem({id, title: id, price: 40, ...wire})
const serving = (store: ReturnType<typeof kitchen>, ...items: ReturnType<typeof dish>[]) => ({
  store,
  menu: {store, sections: [{id: '1', name: '', items}]},
})

test('kitchens that can’t bring anything now are not asked; the others come by distance', () => {
  const off = {
    closed: {open_now: null},
    busy: {accepting_orders: false},
    far: {delivers_here: false},
    counter: {fulfillment: {delivery: false}},
    without: {delivery: null},
  }
  for (const [name, wire] of Object.entries(off))
    expect(usable(kitchen(name, wire)), name).toBe(false)
  const stores = [kitchen('b', {distance_km: null}), kitchen('c', {distance_km: 3}), kitchen('a')]
  expect(
    nearestKitchens([...stores, kitchen('x', off.closed)], 2).map(({handle}) => handle),
  ).toEqual(['a', 'c'])
})

test.each([
  ['meal:lunch', 0],
  ['Pizza', 3],
  ['THON pizza', 4],
  ['izz', 3],
  ['ab', 0],
  ['sushi', 0],
  ['pizzas', 3],
  ['roys', 0],
  ['some pizza', 3],
])('“%s” fits by %i', (wish, match) => {
  expect(matchOf(dish('Pizza royale', {description: 'Au thon'}), wish)).toBe(match)
})

test.each([
  ['crepe', 'Crêpe'],
  ['salades', 'Salade niçoise'],
  ['Sandwiches', 'Sandwich au thon'],
  ['curries', 'Chicken curry'],
  ['gâteaux', 'Gâteau au miel'],
  ['سلطات', 'سلطة مغربية'],
  ['بيتزات', 'بيتزا'],
  ['thés', 'Thé à la menthe'],
  ['قهوه', 'قهوة'],
])('“%s” finds “%s”', (wish, title) => {
  expect(matchOf(dish(title), wish)).toBe(3)
})

test('a dish scores by its words, its distance, its stars and its minutes', () => {
  const store = kitchen('a')
  const [best, ...others] = rankDishes(
    [serving(store, dish('Sardines'), dish('Tajine'))],
    'sardines',
  )
  expect(best!.score).toBeCloseTo(30 - 1.6 + 2.7 - 1)
  expect([best!.total, others]).toEqual([50, []])
})

test('only what one tap can order is proposed', () => {
  const group = (wire: object) => ({modifier_groups: [{id: 'g', name: 'Size', ...wire}]})
  const items = [
    dish('cheap', {price: 19.99}),
    dish('gone', {available: false}),
    dish('size', group({required: true})),
    dish('two', group({min: 2})),
    dish('free', group({max: 3})),
  ]
  const ranked = rankDishes([serving(kitchen('a'), ...items)], 'meal:dinner')
  expect(ranked.map(({item}) => item.id)).toEqual(['free'])
})

test('one kitchen never hides another', () => {
  const five = ['1', '2', '3', '4', '5'].map(id => dish(id))
  const ranked = rankDishes(
    [serving(kitchen('near'), ...five), serving(kitchen('far', {distance_km: 9}), dish('6'))],
    'meal:dinner',
  )
  const ids = (dishes: typeof ranked) => dishes.map(({item}) => item.id).join('')
  expect(ids(bestOfEach(ranked, 3))).toBe('16')
  expect(ids(inTurns(ranked, 36))).toBe('162345')
  expect(ids(inTurns(ranked, 3))).toBe('162')
})

test('who has what needs a choice, or more than one, is named; who has run out of it is not', () => {
  const options = [{id: 's', name: 'Small', available: true}]
  const size = {id: 'size', name: 'Size', required: true, min: 1, max: 1, modifiers: options}
  const pizza = dish('Pizza', {modifier_groups: [size]})
  const roll = dish('Roll', {price: 5})
  const gone = serving(kitchen('a'), dish('Pizza', {available: false}))
  const menus = [gone, serving(kitchen('b'), pizza, roll)]
  expect(rankDishes(menus, 'pizza')).toEqual([])
  expect(kitchenWith(menus, 'pizza')?.handle).toBe('b')
  expect(kitchenWith(menus, 'roll')?.handle).toBe('b')
  expect(kitchenWith([gone], 'pizza')).toBeUndefined()
})

test('for later, a kitchen counts whose menu says that it takes orders ahead, and who is closed from their first hour on', () => {
  const told = {
    open: {allow_scheduled: true},
    closed: {allow_scheduled: true, open_now: false, times: ['2030-01-01T19:00:00.000Z']},
    shut: {allow_scheduled: true, open_now: false},
    never: {allow_scheduled: false},
  }
  const near = Object.entries(told).map(([name, {allow_scheduled: _, ...wire}]) =>
    kitchen(name, wire),
  )
  const asked = nearestKitchens([...near, kitchen('no', {allow_scheduled: false})], 9, true)
  // Who may have nothing to offer is asked last.
  expect(asked.map(({handle}) => handle)).toEqual(['open', 'never', 'closed', 'shut'])
  const menus = asked.map(store => ({
    store,
    menu: serving(kitchen(store.handle, told[store.handle as keyof typeof told])).menu,
  }))
  const cooking = (hour: number) =>
    takingAhead(menus, `2030-01-01T${hour}:00:00.000Z`).map(({store}) => store.handle)
  expect([cooking(18), cooking(20)]).toEqual([['open'], ['open', 'closed']])
})
