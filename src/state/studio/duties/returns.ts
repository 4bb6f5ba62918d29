import {firstOf, type Wire, wireOf} from '@/lib/api/mirvak/wire'
import type {OrderReturn} from '@/lib/orders/api/returns'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useWaitingReturns} from '@/state/orders/queries/returns'
import {isIncomplete, useAllSellerOrders} from '@/state/orders/queries/sales/lists'

/** Something that a buyer gives back, and that waits for the shop. */
export interface PendingReturn {
  id: string
  buyerName?: string
  buyerAvatar?: string
  /** In the buyer's words. */
  reason?: string
  reasonCategory?: OrderReturn['reasonCategory']
  orderNumber?: string
  /** When it was asked for, or else ordered. */
  createdAt?: string
}

/** Some orders tell by their status alone that they are to go back. */
const ASKED_BACK = ['returned', 'return_requested', 'return_pending', 'refund_requested']

const told = (wire: Wire, ...names: string[]) => {
  const text = firstOf(wire, ...names)
  return typeof text === 'string' && text ? text : undefined
}

/** The returns, then the orders of which there is none. Each order is told of once. */
export function pendingReturns(returns: OrderReturn[], orders: CommerceOrder[]): PendingReturn[] {
  const seen = new Set<string>()
  const isNew = (orderId: string) => !seen.has(orderId) && Boolean(seen.add(orderId))
  const asked = returns
    .filter(({orderId}) => isNew(orderId))
    .map(({id, buyerDisplayName, buyerHandle, ...rest}) => ({
      id,
      buyerName: buyerDisplayName || buyerHandle || undefined,
      buyerAvatar: rest.buyerAvatar,
      reason: rest.reason || undefined,
      reasonCategory: rest.reasonCategory,
      orderNumber: rest.orderNumber,
      createdAt: rest.createdAt,
    }))
  const others = orders
    .filter(({status, id}) => ASKED_BACK.includes(status.toLowerCase()) && isNew(id))
    .map(order => {
      const wire = wireOf(order)
      return {
        id: order.id,
        buyerName: told(wire, 'buyerName', 'buyerDisplayName', 'customerName', 'customerHandle'),
        buyerAvatar: told(wire, 'buyerAvatar'),
        reason: told(wire, 'returnReason', 'refundReason'),
        orderNumber: order.orderNumber,
        createdAt: order.createdAt,
      }
    })
  return [...asked, ...others]
}

export function usePendingReturns() {
  const returns = useWaitingReturns()
  const orders = useAllSellerOrders(ASKED_BACK.join(','))
  const both = [returns, orders]
  return {
    items: pendingReturns(returns.returns, orders.orders),
    isLoading: both.some(({isPending, isError}) => isPending && !isError),
    isError: both.some(isIncomplete),
    refetch: () => Promise.all(both.map(one => one.refetch())),
  }
}
