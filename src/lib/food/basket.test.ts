import {expect, test} from 'vitest'
import {coerceGroup, coerceItem, coerceStore} from '@/lib/food/api/records'
import {
  canBeHad,
  checkedLines,
  lackingGroup,
  lineOf,
  togglePick,
  totalsOf,
  withLine,
} from './basket'
import {inStreetOrder, type Missing, mergeStore, missingOf, stagesOf} from './kitchen'
import {menuRows} from './menu-rows'

const options = (...ids: string[]) => ids.map(id => ({id, name: id, price_delta_cents: 250}))
const size = {id: 'size', name: 'Size', required: true, max: 1, modifiers: options('s', 'm')}
const extras = {id: 'extras', name: 'Extras', max: 2, modifiers: options('a', 'b', 'c')}
const dishOf = (changes: object = {}) =>
  coerceItem({id: 'd', title: 'Soup', price: 10.1, modifier_groups: [size, extras], ...changes})
const menuOf = (changes?: object) => [{id: 'x', name: 'Hot', items: [dishOf(changes)]}]

test('one of a group takes the place of another, and a full group takes no more', () => {
  const [one, two] = [size, extras].map(coerceGroup)
  expect(togglePick(['a', 's'], one!, 'm')).toEqual(['a', 'm'])
  expect(togglePick(['a', 'b', 's'], two!, 'c')).toEqual(['a', 'b', 's'])
  expect(togglePick(['a', 'b', 's'], two!, 'a')).toEqual(['b', 's'])
  expect([lackingGroup(dishOf(), ['a'])?.id, lackingGroup(dishOf(), ['s'])]).toEqual([
    'size',
    undefined,
  ])
})

test('a dish whose every size ran out can’t be had', () => {
  const out = (group: typeof size | typeof extras) => ({
    ...group,
    modifiers: group.modifiers.map(one => ({...one, available: false})),
  })
  expect(canBeHad(dishOf())).toBe(true)
  expect(canBeHad(dishOf({modifier_groups: [size, out(extras)]}))).toBe(true)
  expect(canBeHad(dishOf({modifier_groups: [out(size)]}))).toBe(false)
})

const line = (ids: string[], qty = 1, note = '') => lineOf(dishOf(), {ids, qty, note})

test('the same dish, chosen alike, is one line', () => {
  const lines = [line(['s', 'a']), line(['a', 's'], 2), line(['s', 'a'], 1, 'hot ')].reduce(
    withLine,
    [],
  )
  expect(lines.map(({qty, unit, detail, note}) => [qty, unit, detail, note])).toEqual([
    [3, 15.1, 's, a', ''],
    [1, 15.1, 's, a', 'hot'],
  ])
  expect(totalsOf(lines)).toEqual({count: 4, total: 60.4})
})

test('a basket is checked against the menu of now', () => {
  const lines = [line(['s'])]
  const now = (changes?: object) => checkedLines(lines, menuOf(changes))[0]
  expect(checkedLines(lines)[0]).toMatchObject({isGone: false, unit: 12.6})
  expect(now()?.was).toBeUndefined()
  expect(now({price: 11})).toMatchObject({unit: 13.5, was: 12.6, isGone: false})
  expect(now({available: false})?.isGone).toBe(true)
  expect(now({modifier_groups: []})?.isGone).toBe(true)
  // The kitchen asks for something more by now.
  expect(now({modifier_groups: [size, {...extras, min: 1}]})?.isGone).toBe(true)
})

const DOOR = {lat: 34.02, lng: -6.83}
const kitchen = (changes: object = {}) =>
  coerceStore({
    handle: 'k',
    ...DOOR,
    fulfillment: {},
    delivery: {minimum_cents: 2000, radius_km: 3},
    ...changes,
  })

test.each<[changes: object, choices: object, Missing | undefined]>([
  [{}, {}, undefined],
  [{open_now: false}, {}, {is: 'open'}],
  [{open_now: false}, {time: '2030-01-01T12:00:00.000Z'}, undefined],
  [{accepting: false}, {time: '2030-01-01T12:00:00.000Z'}, {is: 'open'}],
  [{fulfillment: {delivery: false}}, {}, {is: 'way'}],
  [{delivery: {minimum_cents: 3000}}, {}, {is: 'minimum', cents: 480}],
  [{delivery: {minimum_cents: 3000}}, {way: 'pickup', drop: undefined}, undefined],
  [{}, {drop: undefined}, {is: 'drop'}],
  [{}, {drop: {lat: 34.05, lng: -6.83}}, {is: 'far'}],
  [{delivery: {radius_km: 0}}, {drop: {lat: 35, lng: -6.83}}, undefined],
])('a kitchen with %j and %j: %j is missing', (changes, choices, missing) => {
  const lines = checkedLines([line(['s'], 2)])
  expect(missingOf(kitchen(changes), lines, {way: 'delivery', drop: DOOR, ...choices})).toEqual(
    missing,
  )
})

test('what ran out is named before the place', () => {
  const gone = checkedLines([line(['s'], 2)], menuOf({available: false}))
  expect(missingOf(kitchen(), gone, {way: 'delivery'})).toEqual({is: 'gone'})
  expect(missingOf(kitchen(), [], {way: 'delivery'})).toEqual({is: 'empty'})
})

test('open kitchens come first, by their distance', () => {
  const street = [
    ['far', 9],
    ['shut', 1, false],
    ['near', 2],
  ] as const
  const stores = street.map(([handle, distance_km, open_now = true]) =>
    coerceStore({handle, distance_km, open_now}),
  )
  expect(inStreetOrder(stores).map(({handle}) => handle)).toEqual(['near', 'far', 'shut'])
})

test('the menu’s word on a kitchen holds, but for how long it takes from here', () => {
  const held = coerceStore({handle: 'k', name: 'Kay', eta_minutes: 40, distance_km: 2, phone: '1'})
  const later = coerceStore({handle: 'k', eta_minutes: 20, open_now: null, rating: 4})
  expect(mergeStore(held, {...later, name: ''})).toMatchObject({
    name: 'Kay',
    eta_minutes: 40,
    distance_km: 2,
    open_now: false,
    rating: 4,
    place: {phone: '1'},
  })
})

test.each([
  ['paid', 'delivery', 0, 5],
  ['ready', 'pickup', 2, 4],
  ['picked_up', 'pickup', 4, 4],
  ['delivered', 'delivery', 5, 5],
] as const)('%s, %s: %d of %d are done', (status, way, done, all) => {
  expect(stagesOf(status, way)).toMatchObject({done, stages: {length: all}})
})

test('a search keeps the sections that have such a dish', () => {
  const sections = [
    ...menuOf(),
    {id: 'y', name: 'Cold', items: [dishOf({id: 'e', title: 'Salad'})]},
  ]
  expect(menuRows(sections, ' SAL').map(({key}) => key)).toEqual(['y', 'y/e'])
  expect(menuRows(sections, 'tea')).toEqual([])
  expect(stagesOf('cancelled', null)).toBeUndefined()
})
