import {expect, test} from 'vitest'
import type {FoodItem} from '@/lib/food/api/records'
import {DEFAULT_FOOD_SETTINGS, type FoodSettings} from '@/lib/food/api/settings'
import {FOOD_ANY_NUMBER} from '@/lib/food/picks'
import {deriveListPrice} from '@/lib/trade/list-price'
import {
  type EditGroup,
  newGroup,
  newOption,
  readGroups,
  toEditGroups,
  withRequired,
} from './choice-groups'
import {type DishForm, formOf, readDish} from './dish-form'
import {type FiguresState, figuresOf, readFigures} from './kitchen-settings'
import {clockTime, hoursOf, hoursToSave, switched} from './opening-hours'

const dish = (told: Partial<FoodItem> = {}): FoodItem => ({
  id: 'd',
  title: 'Harira',
  description: null,
  price: 18,
  currency: 'MAD',
  image: null,
  prep_time_minutes: null,
  available: true,
  modifier_groups: [],
  ...told,
})
const options = (...deltas: number[]) =>
  deltas.map((price_delta_cents, at) => ({
    id: `o${at}`,
    name: `Option ${at}`,
    price_delta_cents,
    available: at !== 1,
  }))
const group = (told = {}) => ({
  id: 'x',
  name: 'Bread',
  required: false,
  min: 0,
  max: 0,
  modifiers: options(0, 500),
  ...told,
})

function saved(item: FoodItem, change: Partial<DishForm> = {}) {
  const before = formOf(item, 's')
  const read = readDish({...before, ...change}, before, false, 'MAD')
  if (!('input' in read)) throw new Error(read.is)
  return read.input
}

test('whatever a dish and its options cost, saved ten times it costs the same', () => {
  for (let cents = 0; cents <= 3000; cents++) {
    let item = dish({price: cents / 100, modifier_groups: [group({modifiers: options(cents)})]})
    for (let time = 0; time < 10; time++) {
      const {price} = saved(item)
      // With another group the old one is written anew.
      const groups = readGroups(toEditGroups(item, 'MAD'), 'MAD')
      if (!Array.isArray(groups)) throw new Error(groups.is)
      item = {...item, price: price!, modifier_groups: groups as FoodItem['modifier_groups']}
    }
    expect([item.price, item.modifier_groups[0].modifiers[0].price_delta_cents]).toEqual([
      cents / 100,
      cents,
    ])
  }
})

test('who types 10 gets 10, and buyers see what can be paid', () => {
  expect(saved(dish(), {price: {...formOf(dish(), 'MAD').price, text: '10'}}).price).toBe(11.5)
  expect(formOf(dish({price: 11.5}), 'MAD').price.text).toBe('10')
})

test('in dinars, three decimals are no thousands; in minutes they are', () => {
  const empty = formOf(undefined, 'TND', 's')
  const extra = newGroup([])
  const egg = {...newOption(extra), name: 'Egg', delta: {text: '1.500'}}
  const groups = [{...extra, name: 'Extra', options: [egg]}]
  const form = {...empty, title: 'Brik', price: {text: '8.500'}, prep: '1.000', groups}
  expect(readDish(form, empty, true, 'TND')).toMatchObject({
    input: {
      price: deriveListPrice(8.5, 'TND'),
      prep_time_minutes: 1000,
      modifier_groups: [{modifiers: [{price_delta_cents: 167}]}],
    },
  })
  const kitchen = {...figuresOf(DEFAULT_FOOD_SETTINGS), lead: '1.000'}
  const money = {fee: '2.500', minimum: '10.000', tips: '0.500 1.000'}
  expect(readFigures({...kitchen, ...money}, 'TND')).toMatchObject({
    delivery_fee_cents: 250,
    minimum_cents: 1000,
    tip_presets_cents: [0, 50, 100],
    lead_time_minutes: 1000,
  })
})

test('a dish sends its groups and its section only when they were changed, a new one always', () => {
  const item = dish({modifier_groups: [group()]})
  expect(saved(item)).not.toHaveProperty('modifier_groups')
  expect(saved(item)).not.toHaveProperty('section_id')
  expect(saved(item, {groups: []}).modifier_groups).toEqual([])
  expect(saved(item, {sectionId: 't'}).section_id).toBe('t')

  const empty = formOf(undefined, 'MAD', 's')
  const form = {...empty, title: ' Tea ', price: {text: '٩٫٥'}, prep: '4,6'}
  expect(readDish(form, empty, true, 'MAD')).toEqual({
    input: {
      title: 'Tea',
      description: null,
      price: deriveListPrice(9.5, 'MAD'),
      image: null,
      prep_time_minutes: 5,
      available: true,
      modifier_groups: [],
    },
  })
  expect(readDish({...form, sectionId: ''}, empty, true, 'MAD')).toEqual({is: 'section'})
  expect(readDish({...form, prep: '-1'}, empty, true, 'MAD')).toEqual({is: 'prep'})
  expect(readDish({...form, title: ' ', price: {text: '-1'}}, empty, true, 'MAD')).toEqual({
    is: 'fields',
    title: true,
    price: true,
  })
})

test.each<[string, Partial<EditGroup>, unknown]>([
  ['an optional one ignores its least number', {min: '2'}, {min: 0, max: 0}],
  ['a required one without a least number wants one', {required: true, min: ''}, {min: 1}],
  ['any number is enough', {required: true, min: '2', max: ''}, {min: 2, max: 0}],
  ['more than there are', {required: true, min: '3'}, {is: 'few', name: 'Bread'}],
  ['more than one may take', {required: true, min: '2', max: '1'}, {is: 'min', name: 'Bread'}],
  ['none at least', {required: true, min: '0'}, {is: 'min', name: 'Bread'}],
  ['none at most', {max: '0'}, {is: 'max', name: 'Bread'}],
  ['no number', {max: 'all'}, {is: 'max', name: 'Bread'}],
  ['no name', {name: ' '}, {is: 'nameless'}],
  ['no options', {options: []}, {is: 'empty', name: 'Bread'}],
])('a group: %s', (_, change, expected) => {
  const read = readGroups(
    toEditGroups(dish({modifier_groups: [group()]}), 'MAD').map(one => ({...one, ...change})),
    'MAD',
  )
  expect(Array.isArray(read) ? read[0] : read).toMatchObject(expected as object)
})

test.each([
  ['a new group', newGroup([]), {min: 1, max: 1}],
  ['one that was left open', toEditGroups(dish({modifier_groups: [group()]}), 'MAD')[0], {max: 1}],
  ['one with bounds of its own', {...newGroup([]), min: '2', max: '3'}, {min: 2, max: 3}],
  ['one that wants two', {...newGroup([]), min: '2'}, {min: 2, max: 2}],
])('%s that has to be chosen from now on can be saved as it is', (_, before, bounds) => {
  const options = ['Normal', 'Large'].map(name => ({...newOption(before), name}))
  const sized = {...before, name: 'Size', options}
  expect(readGroups([withRequired(sized, true)], 'MAD')).toMatchObject([bounds])
})

test('groups keep their ids, and new ones never take the key of another', () => {
  const groups = toEditGroups(
    dish({
      modifier_groups: [group({max: FOOD_ANY_NUMBER}), group({id: 'y', max: 2, required: true})],
    }),
    'MAD',
  )
  expect(groups.map(({max, min}) => [min, max])).toEqual([
    ['', ''],
    ['1', '2'],
  ])
  expect(readGroups(groups, 'MAD')).toMatchObject([
    {id: 'x', modifiers: [{id: 'o0'}, {available: false}]},
    {id: 'y'},
  ])
  expect(newGroup(groups.slice(1)).key).toBe('g2')
  expect(newOption({...groups[0], options: groups[0].options.slice(1)}).key).toBe('g0o2')
  // What was begun and left alone is no group.
  expect(readGroups([newGroup([])], 'MAD')).toEqual([])
})

test.each([
  ['9', '09:00'],
  ['930', '09:30'],
  ['9h30', '09:30'],
  ['9 h', '09:00'],
  ['٩:٣٠', '09:30'],
  ['23.59', '23:59'],
  ['1200', '12:00'],
  ['24:00', undefined],
  ['9:60', undefined],
  ['', undefined],
  ['noon', undefined],
  ['9:3', undefined],
])('the time %j is %j', (text, time) => {
  expect(clockTime(text!)).toBe(time)
})

test('hours: every day is named, and what is wrong with them', () => {
  const week = switched(hoursOf(null, 'Africa/Casablanca'), true)
  const with0 = (open: string, close: string) => ({
    ...week,
    days: [[{open, close}], ...week.days.slice(1)],
  })
  expect(hoursToSave(with0('18', '24:00'))).toMatchObject({
    hours: {0: [{open: '18:00', close: '24:00'}], 6: [{open: '12:00', close: '22:00'}]},
    tz: 'Africa/Casablanca',
  })
  expect(hoursToSave({...week, days: week.days.map(() => [])})).toMatchObject({
    hours: {0: [], 6: []},
  })
  expect(hoursToSave(with0('10', '10:00'))).toEqual({problem: 'same'})
  expect(hoursToSave(with0('10', 'late'))).toEqual({problem: 'time'})
  expect(hoursToSave({...week, tz: 'Atlantis/Harbour'})).toEqual({problem: 'zone'})
  expect(hoursToSave({...week, on: false})).toEqual({hours: null, tz: null})
})

test('a kitchen’s figures are read as typed, and are the same after a second save', () => {
  const settings: FoodSettings = {...DEFAULT_FOOD_SETTINGS, delivery_fee_cents: 1250}
  const form = figuresOf(settings)
  const read = (change: Partial<FiguresState>) => readFigures({...form, ...change}, 'MAD')
  const typed = read({tips: '1, 2;3 0 2', radius: '2,5', lead: '٢٠'}) as Partial<FoodSettings>
  expect(typed).toMatchObject({
    tip_presets_cents: [0, 100, 200, 300],
    delivery_radius_km: 2.5,
    lead_time_minutes: 20,
    delivery_fee_cents: 1250,
    hours: null,
  })
  expect(typed).not.toHaveProperty('tz')
  expect(readFigures(figuresOf({...settings, ...typed}), 'MAD')).toEqual(typed)
  expect(read({tips: '1 2 3 4 5 6 7'})).toMatchObject({
    tip_presets_cents: [0, 100, 200, 300, 400, 500],
  })
  expect([{lead: '-1'}, {fee: ''}, {minimum: '-0,5'}, {tips: '5 -5'}].map(read)).toEqual([
    {problem: 'times'},
    {problem: 'money'},
    {problem: 'money'},
    {problem: 'tips'},
  ])
})
