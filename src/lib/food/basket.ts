import {i18n} from '@lingui/core'
import type {FoodItem, FoodModifierGroup, FoodSection} from '@/lib/food/api/records'
import {roundTo} from '@/lib/numbers/write'
import {listComma} from '@/lib/strings/text'
import {fromCents} from './cents'
import {groupPickBounds} from './picks'

/** One line of a meal that is being put together. */
export interface BasketLine {
  /** Lines with equal keys are one. */
  key: string
  productId: string
  /** At least 1. */
  qty: number
  modifierIds: string[]
  /** For the kitchen. */
  note: string
  title: string
  /** What was chosen with it, in words. */
  detail: string
  /** Of one, in the currency's own unit. */
  unit: number
  currency: string
}

/** What can be chosen: options that ran out are not on offer. */
export const offeredOf = ({modifiers}: FoodModifierGroup) =>
  modifiers.filter(({available}) => available)

/** Nothing that one has to choose with it ran out. */
export const canBeHad = ({available, modifier_groups}: FoodItem) =>
  available && modifier_groups.every(group => offeredOf(group).length >= groupPickBounds(group).min)

/** The chosen options after a press on one of a group. Those of other groups stay. */
export function togglePick(chosen: readonly string[], group: FoodModifierGroup, id: string) {
  if (chosen.includes(id)) return chosen.filter(one => one !== id)
  const {max} = groupPickBounds(group)
  const own = group.modifiers.map(one => one.id).filter(one => chosen.includes(one))
  if (max === 1) return [...chosen.filter(one => !own.includes(one)), id]
  return own.length >= max ? [...chosen] : [...chosen, id]
}

/** The first group that wants more picks. */
export const lackingGroup = ({modifier_groups}: FoodItem, chosen: readonly string[]) =>
  modifier_groups.find(group => {
    const picks = group.modifiers.filter(({id}) => chosen.includes(id)).length
    return picks < groupPickBounds(group).min
  })

const chosenOf = ({modifier_groups}: FoodItem, ids: readonly string[]) =>
  modifier_groups.flatMap(({modifiers}) => modifiers).filter(({id}) => ids.includes(id))

/** One of a dish with what was chosen. */
export const unitOf = (dish: FoodItem, ids: readonly string[]) =>
  roundTo(
    chosenOf(dish, ids).reduce(
      (sum, {price_delta_cents}) => sum + fromCents(price_delta_cents),
      dish.price,
    ),
  )

interface Choice {
  ids: readonly string[]
  qty: number
  note: string
}

const productOf = ({product_id, id}: FoodItem) => product_id ?? id

export function lineOf(dish: FoodItem, {ids, qty, note}: Choice): BasketLine {
  const productId = productOf(dish)
  const said = note.trim()
  return {
    key: [productId, ...ids.toSorted(), said].join('|'),
    productId,
    qty,
    modifierIds: [...ids],
    note: said,
    title: dish.title,
    detail: chosenOf(dish, ids)
      .map(({name}) => name)
      .join(listComma(i18n.locale === 'ar')),
    unit: unitOf(dish, ids),
    currency: dish.currency,
  }
}

/** The same again makes more of it. */
export const withLine = (lines: readonly BasketLine[], line: BasketLine): BasketLine[] =>
  lines.some(({key}) => key === line.key)
    ? lines.map(one => (one.key === line.key ? {...one, qty: one.qty + line.qty} : one))
    : [...lines, line]

/** So many of a line; none takes it out. */
export const withQuantity = (lines: readonly BasketLine[], key: string, qty: number) =>
  lines.flatMap(line => (line.key !== key ? line : qty > 0 ? {...line, qty} : []))

/** What is left of a basket once `ordered` is on its way. */
export const withoutOrdered = (lines: readonly BasketLine[], ordered: readonly BasketLine[]) =>
  ordered.reduce<readonly BasketLine[]>((left, {key, qty}) => {
    const line = left.find(one => one.key === key)
    return line ? withQuantity(left, key, line.qty - qty) : left
  }, lines)

export const priceOf = ({unit, qty}: Pick<BasketLine, 'unit' | 'qty'>) => roundTo(unit * qty)

export const totalsOf = (lines: readonly BasketLine[]) => ({
  count: lines.reduce((sum, {qty}) => sum + qty, 0),
  total: roundTo(lines.reduce((sum, line) => sum + priceOf(line), 0)),
})

export interface CheckedLine extends BasketLine {
  /** What one cost when it was chosen, where that has changed. */
  was?: number
  /** It can't be had any more, or not like this. */
  isGone: boolean
}

/** The basket as the kitchen's menu is now. Without a menu it stays as it was. */
export function checkedLines(
  lines: readonly BasketLine[],
  sections?: readonly FoodSection[],
): CheckedLine[] {
  if (!sections) return lines.map(line => ({...line, isGone: false}))
  const dishes = new Map(sections.flatMap(({items}) => items.map(dish => [productOf(dish), dish])))
  return lines.map(line => {
    const dish = dishes.get(line.productId)
    const chosen = dish ? chosenOf(dish, line.modifierIds) : []
    const isHad =
      dish?.available &&
      chosen.length === line.modifierIds.length &&
      chosen.every(({available}) => available) &&
      !lackingGroup(dish, line.modifierIds)
    if (!dish || !isHad) return {...line, isGone: true}
    const unit = unitOf(dish, line.modifierIds)
    return {...line, unit, isGone: false, ...(unit !== line.unit && {was: line.unit})}
  })
}
