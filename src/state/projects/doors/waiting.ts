import {isOpenDispute} from '@/lib/api/mirvak/commerce/disputes'
import type {WaitingKey} from '@/lib/projects/kind'
import {useDisputesQuery} from '@/state/queries/commerce/disputes'
import {useInventoryDashboardQuery} from '@/state/queries/commerce/inventory'
import {useIsSeller} from '@/state/queries/money/seller'
import {toConfirmOf, useNeedsYou} from '@/state/shell/badges/needs-you'

/** One kind of work that waits for a seller. */
export interface WaitingDoor {
  key: WaitingKey
  count: number
}

/** What waits, as the seat of the orders counts it, and what is wrong besides. */
export function useWaiting(): {count: number; doors: WaitingDoor[]} {
  const isSeller = useIsSeller()
  const {orders, bookings} = toConfirmOf(useNeedsYou())
  const {data: disputes = []} = useDisputesQuery('seller', isSeller)
  const {data: stock} = useInventoryDashboardQuery(isSeller)
  const counts: [WaitingKey, number][] = [
    ['bookings', bookings.length],
    ['orders', orders.length],
    ['disputes', disputes.filter(isOpenDispute).length],
    // Some things stay sold out for good: however many they are, they are one thing to look at.
    ['stock', stock?.outOfStock ? 1 : 0],
  ]
  const doors = counts.flatMap(([key, count]) => (count > 0 ? {key, count} : []))
  return {count: doors.reduce((sum, door) => sum + door.count, 0), doors}
}
