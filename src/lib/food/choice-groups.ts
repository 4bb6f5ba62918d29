import type {FoodGroupInput} from '@/lib/food/api/bodies'
import type {FoodItem} from '@/lib/food/api/records'
import {FOOD_ANY_NUMBER} from '@/lib/food/picks'
import {roundTo} from '@/lib/numbers/write'
import {listCents, type Price, priceFrom} from './prices'
import {type Figure, readFigure} from './typed-figures'

export interface EditOption {
  key: string
  /** Once it is stored. */
  id?: string
  name: string
  delta: Price
  available: boolean
}

/** A group of options while it is edited. */
export interface EditGroup {
  key: string
  id?: string
  name: string
  required: boolean
  /** Empty for one, where something has to be chosen. */
  min: string
  /** Empty for any number. */
  max: string
  options: EditOption[]
}

const isBound = (max: number) => max > 0 && max < FOOD_ANY_NUMBER

export const toEditGroups = (
  dish: Pick<FoodItem, 'modifier_groups'> | undefined,
  currency: string | undefined,
): EditGroup[] =>
  (dish?.modifier_groups ?? []).map(({id, name, required, min, max, modifiers}, at) => ({
    key: `g${at}`,
    id,
    name,
    required,
    min: String((required ? Math.max(1, min) : min) || ''),
    max: isBound(max) ? String(max) : '',
    options: modifiers.map(({id: own, name: title, price_delta_cents, available}, index) => ({
      key: `g${at}o${index}`,
      id: own,
      name: title,
      delta: price_delta_cents ? priceFrom(price_delta_cents, currency) : {text: ''},
      available: available !== false,
    })),
  }))

/** The first of "g0", "g1" … that none of them has. */
function freeKey(prefix: string, taken: readonly {key: string}[]) {
  let at = taken.length
  while (taken.some(({key}) => key === prefix + at)) at++
  return prefix + at
}

export const newOption = ({key, options}: Pick<EditGroup, 'key' | 'options'>): EditOption => ({
  key: freeKey(`${key}o`, options),
  name: '',
  delta: {text: ''},
  available: true,
})

export function newGroup(groups: readonly EditGroup[]): EditGroup {
  const bare = {key: freeKey('g', groups), options: []}
  return {...bare, name: '', required: false, min: '', max: '', options: [newOption(bare)]}
}

/** Who has to choose a size wants one of them, unless the cook says otherwise. */
export const withRequired = (group: EditGroup, required: boolean): EditGroup => ({
  ...group,
  required,
  max: required ? group.max || group.min || '1' : group.max,
})

/** What keeps a group from being saved, with the name of the group or of the option. */
export type GroupProblem =
  {is: 'nameless'} | {is: 'empty' | 'max' | 'min' | 'few' | 'delta'; name: string}

const wholeOf = (figure: Figure) => (typeof figure === 'number' ? roundTo(figure, 0) : Number.NaN)

/** The groups as they are stored, or the first problem. */
export function readGroups(
  groups: readonly EditGroup[],
  currency: string | undefined,
): FoodGroupInput[] | GroupProblem {
  const read: FoodGroupInput[] = []
  for (const {id, required, options: all, ...typed} of groups) {
    const name = typed.name.trim()
    const options = all.filter(option => option.name.trim())
    if (!name && !options.length) continue
    if (!name) return {is: 'nameless'}
    if (!options.length) return {is: 'empty', name}
    const most = readFigure(typed.max)
    const max = most === 'blank' ? 0 : wholeOf(most)
    if (most !== 'blank' && !(max >= 1)) return {is: 'max', name}
    const least = readFigure(typed.min)
    const min = required ? (least === 'blank' ? 1 : wholeOf(least)) : 0
    if (!(min >= (required ? 1 : 0)) || (max && min > max)) return {is: 'min', name}
    if (min > options.length) return {is: 'few', name}
    const modifiers: FoodGroupInput['modifiers'] = []
    for (const {id: own, name: title, delta, available} of options) {
      const take = readFigure(delta.text, currency)
      if (take === 'wrong') return {is: 'delta', name: title.trim()}
      const price_delta_cents = listCents(delta, take === 'blank' ? 0 : take, currency)
      modifiers.push({id: own, name: title.trim(), price_delta_cents, available})
    }
    read.push({id, name, min, max, required, modifiers})
  }
  return read
}

/** Whether something of them was changed: where they stand and what they say, not how they are kept. */
export const sameGroups = (one: readonly EditGroup[], other: readonly EditGroup[]) =>
  JSON.stringify(one) === JSON.stringify(other)
