import {counted} from '@/base/counted'
import type {Booking} from '@/lib/bookings/api/record'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {seatCount} from '@/state/shell/routes/v1'
import {toConfirmOf, useNeedsYou} from './needs-you'

/** What a seat of the bottom bar shows beside its icon. */
export interface SeatBadge {
  count: number
  /** The count as it is shown; nothing at 0. */
  numUnread: string | undefined
  /** Nothing to count, but something is new. */
  hasNew: boolean
}

export const toConfirmCount = (orders: CommerceOrder[], bookings: Booking[], now: Date) =>
  toConfirmOf({orders, bookings}, now).sales.length

/** The sales that wait for the seller's yes. */
export function useOrdersSeatCount(): SeatBadge {
  const {orders, bookings} = useNeedsYou()
  const count = counted(() => toConfirmCount(orders, bookings, new Date()), 0)
  return {count, numUnread: seatCount(count), hasNew: false}
}
