import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {knownMealLabel, MEAL_LABELS} from '@/lib/food/labels'
import {labelOf, ORDER_LABELS} from '@/lib/shop/market/order-status'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {isLeftAtCard} from './paid'
import {type Sale, saleFromOrder} from './sale'

type Standing = Pick<Sale, 'status' | 'state' | 'food' | 'isFetched' | 'scheduledFor'>

/** How its buyer reads where an order stands, on every page. Nothing for a status that this app doesn't know yet. */
export function buyerLabel({
  status,
  state,
  food,
  isFetched,
  scheduledFor,
}: Standing): MessageDescriptor | undefined {
  // Goods have no step between the shop's yes and the hand that takes them. What is paid can count as confirmed before.
  const isThere = status === 'confirmed' && state !== 'to_confirm'
  if (isThere && isFetched && !food) return msg`You can pick it up`
  // What its buyer fetches is never delivered.
  const step = status === 'delivered' && isFetched ? 'picked_up' : status
  return food ? knownMealLabel(step, scheduledFor) : labelOf(ORDER_LABELS, step)
}

export const buyerLabelOf = (order: CommerceOrder) =>
  isLeftAtCard(order) ? MEAL_LABELS.pending : buyerLabel(saleFromOrder(order))
