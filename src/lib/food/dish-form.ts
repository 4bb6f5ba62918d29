import type {FoodItemInput} from '@/lib/food/api/bodies'
import type {FoodItem} from '@/lib/food/api/records'
import {fromCents, toCents} from '@/lib/food/cents'
import {roundTo, writeNumber} from '@/lib/numbers/write'
import {
  type EditGroup,
  type GroupProblem,
  readGroups,
  sameGroups,
  toEditGroups,
} from './choice-groups'
import {listCents, type Price, priceFrom} from './prices'
import {readAmount} from './typed-figures'

/** The form of a dish. */
export interface DishForm {
  title: string
  description: string
  price: Price
  /** In minutes. */
  prep: string
  image: string | null
  available: boolean
  /** Empty while the dish stands in none. */
  sectionId: string
  groups: EditGroup[]
}

/** `currency` is that of the kitchen, for a dish that names none. */
export const formOf = (
  dish: FoodItem | undefined,
  currency: string | undefined,
  sectionId = '',
): DishForm => ({
  title: dish?.title ?? '',
  description: dish?.description ?? '',
  price: dish ? priceFrom(toCents(dish.price), currency) : {text: ''},
  prep: writeNumber(dish?.prep_time_minutes),
  image: dish?.image ?? null,
  available: dish?.available ?? true,
  sectionId,
  groups: toEditGroups(dish, currency),
})

export type DishProblem =
  GroupProblem | {is: 'fields'; title: boolean; price: boolean} | {is: 'prep' | 'section'}

/** What is sent of a dish, or the first thing that is wrong. `before` is the form as it opened. */
export function readDish(
  form: DishForm,
  before: DishForm,
  isNew: boolean,
  currency: string | undefined,
): {input: FoodItemInput} | DishProblem {
  const title = form.title.trim()
  const take = readAmount(form.price.text, currency)
  if (!title || typeof take !== 'number') {
    return {is: 'fields', title: !title, price: typeof take !== 'number'}
  }
  const prep = readAmount(form.prep)
  if (prep === 'wrong') return {is: 'prep'}
  const groups = readGroups(form.groups, currency)
  if (!Array.isArray(groups)) return groups
  if (isNew && !form.sectionId) return {is: 'section'}
  const {sectionId, image, available} = form
  return {
    input: {
      title,
      description: form.description.trim() || null,
      price: fromCents(listCents(form.price, take, currency)),
      image,
      prep_time_minutes: prep === 'blank' ? null : roundTo(prep, 0),
      available,
      ...((isNew || !sameGroups(form.groups, before.groups)) && {modifier_groups: groups}),
      ...(!isNew && sectionId !== before.sectionId && {section_id: sectionId}),
    },
  }
}
