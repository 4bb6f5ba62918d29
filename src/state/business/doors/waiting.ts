import {countWaiting, type WaitingKey} from '@/lib/business/kind'
import {isOpenDispute} from '@/lib/orders/api/disputes'
import {toConfirmOf, useNeedsYou} from '@/state/notifications/badges/needs-you'
import {useDisputesQuery} from '@/state/orders/queries/disputes'
import {useInventoryDashboardQuery} from '@/state/shop/queries/inventory'

/** One kind of work that waits for a seller. */
export interface WaitingDoor {
  key: WaitingKey
  count: number
}

/** What waits, as the seat of the orders counts it, with the disputes. What is sold out is known, and not counted. */
export function useWaiting() {
  const needs = useNeedsYou()
  const {isSeller} = needs
  const {orders, bookings} = toConfirmOf(needs)
  const {data: disputes = [], isLoading: isDisputeLate} = useDisputesQuery('seller', isSeller)
  const {data: stock, isLoading: isStockLate} = useInventoryDashboardQuery(isSeller)
  const counts: [WaitingKey, number][] = [
    ['bookings', bookings.length],
    ['orders', orders.length],
    ['disputes', disputes.filter(isOpenDispute).length],
    // Some things stay sold out for good: however many they are, they are one thing to look at.
    ['stock', stock?.outOfStock ? 1 : 0],
  ]
  const doors: WaitingDoor[] = counts.flatMap(([key, count]) => (count > 0 ? {key, count} : []))
  const isPending = needs.isPending || isDisputeLate || isStockLate
  return {count: countWaiting(doors), doors, needs, isPending}
}
