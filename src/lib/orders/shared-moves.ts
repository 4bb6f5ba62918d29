import {isFoodOrder} from '@/lib/food/order'
import {isCashHandOver} from '@/lib/orders/cash'
import {nextStepOf} from '@/lib/orders/next-step'
import {sellerCanCancel} from '@/lib/orders/rights'
import type {CommerceOrder, OrderStatus} from '@/lib/trade/api/types'

/** Confirm, send, deliver, deliver against cash, call off. */
export type Letter = 'C' | 'S' | 'D' | 'K' | 'X'

export const TARGETS: Record<Letter, OrderStatus> = {
  C: 'confirmed',
  S: 'shipped',
  D: 'delivered',
  K: 'delivered',
  X: 'cancelled',
}

/** What can be done with all of these at once. A kitchen moves its orders one by one. */
export function lettersOf(orders: readonly CommerceOrder[]): Letter[] {
  if (!orders.length) return []
  const isNext = (status: OrderStatus) =>
    orders.every(order => !isFoodOrder(order) && nextStepOf(order) === status)
  const isCash = orders.some(order => isCashHandOver(order, 'delivered'))
  return [
    ...(isNext('confirmed') ? (['C'] as const) : []),
    ...(isNext('shipped') ? (['S'] as const) : []),
    ...(isNext('delivered') ? ([isCash ? 'K' : 'D'] as const) : []),
    ...(orders.every(sellerCanCancel) ? (['X'] as const) : []),
  ]
}
