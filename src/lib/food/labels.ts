import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {labelOf, ORDER_LABELS} from '@/lib/shop/market/order-status'
import type {AnyOrderStatus} from '@/lib/trade/api/types'

export const MEAL_LABELS = {
  ...ORDER_LABELS,
  pending: msg`Not paid yet`,
  paid: ORDER_LABELS.received,
}

/**
 * How a meal stands, as its buyer says it: one that is paid waits for the kitchen, as one in cash
 * does. A word that this app doesn't know yet is shown as it is.
 */
export const mealLabel = (status: AnyOrderStatus): MessageDescriptor =>
  labelOf(MEAL_LABELS, status) ?? {id: status}
