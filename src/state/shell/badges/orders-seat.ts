import {seatCount} from '@/state/shell/routes/v1'
import {useNeedsYou} from './needs-you'
import {toConfirmCount} from './sales'

/** What a seat of the bottom bar shows beside its icon. */
export interface SeatBadge {
  count: number
  /** The count as it is shown; nothing at 0. */
  numUnread: string | undefined
  /** Nothing to count, but something is new. */
  hasNew: boolean
}

/** The sales that wait for the seller's yes. */
export function useOrdersSeatCount(): SeatBadge {
  const {data} = useNeedsYou()
  const count = data ? toConfirmCount(data.orders, data.bookings) : 0
  return {count, numUnread: seatCount(count), hasNew: false}
}
