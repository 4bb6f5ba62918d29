import {useLingui} from '@lingui/react/macro'
import {statusLabel} from '@/components/bookings/booking-row/status'
import {buyerBookingStatus} from '@/lib/bookings/words'
import {buyerLabelOf} from '@/lib/orders/buyer-label'
import {sellerLabelOf} from '@/lib/shop/market/order-status'
import type {InboxBooking, InboxOrder} from '@/state/messages/inbox-island/rows'

/** How an order stands. A status that is not known here still shows. */
export function useOrderStatusLabel() {
  const {t} = useLingui()
  return ({order, sold}: InboxOrder): string => {
    const known = sold ? sellerLabelOf(order) : buyerLabelOf(order)
    return known ? t(known) : order.status
  }
}

/** Whoever booked reads other words than whoever serves them. */
export function useBookingStatusLabel() {
  const {t} = useLingui()
  return ({booking: {status}, withYou}: InboxBooking): string =>
    withYou ? statusLabel(status, t) : buyerBookingStatus(status, t).label
}
