import {useLingui} from '@lingui/react/macro'
import {isRecord, someText} from '@/base/values'
import {firstOf, numberOf, wireOf} from '@/lib/api/mirvak/wire'
import type {Booking} from '@/lib/bookings/api/record'
import {nextStepOf} from '@/lib/orders/next-step'
import {isToDo, mergeSales} from '@/lib/orders/sale'
import type {AnyOrderStatus, CommerceOrder} from '@/lib/trade/api/types'
import {useIsSeller} from '@/state/money/queries/seller'
import {useNeedsYou} from '@/state/notifications/badges/needs-you'
import {useAllSellerBookings} from '@/state/orders/queries/sales/lists'

/** An order that waits to be sent, as a card tells of it. */
export interface UnfulfilledOrder {
  id: string
  orderId: string
  number: string
  buyerName: string
  buyerAvatar?: string
  productId: string
  productTitle: string
  productImage?: string
  quantity: number
  total: number
  currency: string
  status: AnyOrderStatus
  createdAt: number
}

/** As soon as the seller has said yes, the next step is to send it. */
function leadsToShipping(order: CommerceOrder) {
  const confirmedAt = order.confirmedAt || order.createdAt
  return isToDo(order) && nextStepOf({...order, status: 'confirmed', confirmedAt}) === 'shipped'
}

/** Those that the seller has to send: no meal, no visit, nothing that is fetched, and no unpaid card order. */
export function ordersToShip(orders: CommerceOrder[], bookings: Booking[] = []): CommerceOrder[] {
  const sold = new Set(
    mergeSales(orders, bookings).flatMap(({kind, id}) => (kind === 'order' ? id : [])),
  )
  // Taken out when it is found: while lists are read anew, two of them can hold the same order.
  return orders.filter(order => sold.delete(order.id) && leadsToShipping(order))
}

export function unfulfilledOrder(
  order: CommerceOrder,
  words: {customer: string; item: string},
): UnfulfilledOrder {
  const wire = wireOf(order)
  const {id, currency = 'USD', status = 'pending', createdAt} = order
  const buyer = isRecord(wire.buyer) ? wire.buyer : {}
  const told = (...names: string[]) => someText(firstOf(wire, ...names))
  return {
    id,
    orderId: id,
    currency,
    status,
    number: told('orderNumber', 'number') ?? `#${id.slice(-6)}`,
    buyerName:
      told('buyerDisplayName', 'buyerName') ?? someText(buyer.displayName) ?? words.customer,
    buyerAvatar: told('buyerAvatar', 'buyer_avatar') ?? someText(buyer.avatar),
    productId: told('productId', 'product_id') ?? '',
    productTitle: told('productTitle', 'product_title') ?? words.item,
    productImage: told('productImage', 'product_image'),
    quantity: numberOf(wire.quantity) ?? 1,
    total: numberOf(firstOf(wire, 'totalAmount', 'total')) ?? 0,
    createdAt: Date.parse(createdAt) || Date.now(),
  }
}

const MISSING = new Error('Some orders are missing')

/** All that waits to be sent, the longest first. */
export function useUnfulfilledOrdersData() {
  const {t} = useLingui()
  const needs = useNeedsYou()
  const visits = useAllSellerBookings('confirmed,in_progress', useIsSeller())
  const words = {customer: t`Customer`, item: t`Order item`}
  const items = ordersToShip(needs.orders, [...needs.bookings, ...(visits.data ?? [])])
    .map(order => unfulfilledOrder(order, words))
    .sort((a, b) => a.createdAt - b.createdAt)
  return {
    data: items.length ? {items, count: items.length} : undefined,
    isLoading: needs.isPending,
    error: needs.isError ? MISSING : undefined,
    refetch: needs.refetch,
  }
}
