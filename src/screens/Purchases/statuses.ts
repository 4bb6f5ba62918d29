import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {CommerceOrder, OrderStatus} from '@/lib/api/mirvak/commerce/types'

/** How an order stands, as its buyer would say it. */
export const ORDER_LABELS: {[Status in OrderStatus]: MessageDescriptor} = {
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
  received: msg`Waiting for the kitchen`,
  preparing: msg`Being cooked`,
  ready: msg({message: 'Ready', context: 'An order of food'}),
  picked_up: msg`Picked up`,
  out_for_delivery: msg`On its way`,
}

/** Whether cancelling gives money back. With cash on delivery nothing was paid yet. */
export const wasPaid = ({paymentMethod, status}: CommerceOrder) =>
  paymentMethod !== 'cod' && status === 'paid'
