import {useLingui} from '@lingui/react/macro'
import {statusLabel} from '@/components/bookings/booking-row/status'
import {buyerLabelOf} from '@/lib/orders/buyer-label'
import {sellerLabelOf} from '@/lib/shop/market/order-status'
import type {InboxOrder} from '@/state/messages/inbox-island/rows'

/** How an order stands. A status that is not known here still shows. */
export function useOrderStatusLabel() {
  const {t} = useLingui()
  return ({order, sold}: InboxOrder): string => {
    const known = sold ? sellerLabelOf(order) : buyerLabelOf(order)
    return known ? t(known) : order.status
  }
}

export function useBookingStatusLabel() {
  const {t} = useLingui()
  return (status: string): string => statusLabel(status, t)
}
