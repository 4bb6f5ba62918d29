import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {OrderStatus} from '@/lib/api/mirvak/commerce/types'
import {ORDER_LABELS} from '@/lib/market/order-status'

/** How a meal stands, as its buyer says it: one that is paid waits for the kitchen, as one in cash does. */
export const MEAL_LABELS: {[Status in OrderStatus]: MessageDescriptor} = {
  ...ORDER_LABELS,
  pending: msg`Not paid yet`,
  paid: ORDER_LABELS.received,
}
