import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {isLeftAtCard} from '@/lib/orders/paid'
import {sellerStatusOf} from '@/lib/orders/sale'
import type {AnyOrderStatus, CommerceOrder, OrderStatus} from '@/lib/trade/api/types'

/** How an order of goods stands, as its buyer would say it. */
export const GOODS_LABELS = {
  pending: msg`Waiting for the shop`,
  paid: msg({message: 'Paid', context: 'How an order stands'}),
  confirmed: msg`Being prepared`,
  shipped: msg`On its way`,
  delivered: msg({message: 'Delivered', context: 'How an order stands'}),
  completed: msg({message: 'Completed', context: 'How an order stands'}),
  cancelled: msg({message: 'Cancelled', context: 'An order'}),
  refunded: msg({message: 'Refunded', context: 'How an order stands'}),
  partially_refunded: msg({message: 'Partly refunded', context: 'How an order stands'}),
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
  ready: msg({message: 'Ready', context: 'How an order stands'}),
  picked_up: msg({message: 'Picked up', context: 'How an order stands'}),
  out_for_delivery: msg`With the courier`,
}

/** The same for orders of every kind. */
export const ORDER_LABELS: {[Status in OrderStatus]: MessageDescriptor} = {
  ...GOODS_LABELS,
  received: msg`Waiting for the kitchen`,
  preparing: msg`Being cooked`,
  ready: msg({message: 'Ready', context: 'How an order stands'}),
  picked_up: msg({message: 'Picked up', context: 'How an order stands'}),
  out_for_delivery: msg`On its way`,
}

/** Nothing for a status that this app doesn't know yet. */
export const labelOf = (
  labels: {[Status in OrderStatus]: MessageDescriptor},
  status: AnyOrderStatus,
): MessageDescriptor | undefined =>
  Object.hasOwn(labels, status) ? labels[status as OrderStatus] : undefined

/** How its seller reads where an order stands. What its buyer fetches is never delivered. */
export const sellerLabelOf = (order: CommerceOrder) =>
  isLeftAtCard(order)
    ? msg`Not paid yet`
    : labelOf(
        SELLER_LABELS,
        order.status === 'delivered' && order.deliveryMethod === 'pickup'
          ? 'picked_up'
          : sellerStatusOf(order),
      )
