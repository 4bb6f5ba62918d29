import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {OrderStatus} from '@/lib/api/mirvak/commerce/types'

/** How an order of goods stands, as its buyer would say it. */
export const GOODS_LABELS = {
  pending: msg`Waiting for the shop`,
  paid: msg`Paid`,
  confirmed: msg`Being prepared`,
  shipped: msg`On its way`,
  delivered: msg`Delivered`,
  completed: msg({message: 'Completed', context: 'An order'}),
  cancelled: msg({message: 'Cancelled', context: 'An order'}),
  refunded: msg`Refunded`,
  partially_refunded: msg`Partly refunded`,
  disputed: msg`In dispute`,
  dispute_won: msg`Dispute settled`,
  dispute_lost: msg`Dispute settled`,
  payment_failed: msg`Payment failed`,
}

/** How an order stands, as its seller would say it. */
export const SELLER_LABELS: {[Status in OrderStatus]: MessageDescriptor} = {
  ...GOODS_LABELS,
  pending: msg`To confirm`,
  confirmed: msg({message: 'Confirmed', context: 'An order'}),
  shipped: msg({message: 'Sent', context: 'An order'}),
  received: msg`To confirm`,
  preparing: msg`In the kitchen`,
  ready: msg({message: 'Ready', context: 'An order of food'}),
  picked_up: msg`Picked up`,
  out_for_delivery: msg`With the courier`,
}

/** The same for orders of every kind. */
export const ORDER_LABELS: {[Status in OrderStatus]: MessageDescriptor} = {
  ...GOODS_LABELS,
  received: msg`Waiting for the kitchen`,
  preparing: msg`Being cooked`,
  ready: msg({message: 'Ready', context: 'An order of food'}),
  picked_up: msg`Picked up`,
  out_for_delivery: msg`On its way`,
}
