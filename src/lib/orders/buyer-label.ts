import type {MessageDescriptor} from '@lingui/core'
import {MEAL_LABELS} from '@/lib/food/labels'
import {isFoodOrder} from '@/lib/food/order'
import {isFetchedOrder} from '@/lib/orders/goods'
import {labelOf, ORDER_LABELS} from '@/lib/shop/market/order-status'
import type {CommerceOrder} from '@/lib/trade/api/types'
import type {Sale} from './sale'

type Standing = Pick<Sale, 'status' | 'food' | 'isFetched'>

/** How its buyer reads where an order stands, on every page. Nothing for a status that this app doesn't know yet. */
export const buyerLabel = ({status, food, isFetched}: Standing): MessageDescriptor | undefined =>
  labelOf(
    food ? MEAL_LABELS : ORDER_LABELS,
    // What its buyer fetches is never delivered.
    status === 'delivered' && isFetched ? 'picked_up' : status,
  )

export const buyerLabelOf = (order: CommerceOrder) =>
  buyerLabel({
    status: order.status,
    food: isFoodOrder(order),
    isFetched: isFetchedOrder(order),
  })
