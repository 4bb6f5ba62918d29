import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {ORDER_LABELS} from '@/lib/shop/market/order-status'
import type {OrderStatus} from '@/lib/trade/api/types'

/** How a meal stands, as its buyer says it: one that is paid waits for the kitchen, as one in cash does. */
export const MEAL_LABELS: {[Status in OrderStatus]: MessageDescriptor} = {
  ...ORDER_LABELS,
  pending: msg`Not paid yet`,
  paid: ORDER_LABELS.received,
}
