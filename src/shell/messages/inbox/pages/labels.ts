import {useLingui} from '@lingui/react/macro'
import {statusLabel} from '@/components/bookings/booking-row/status'
import {ORDER_LABELS} from '@/lib/shop/market/order-status'

/** How an order stands. A status that is not known here still shows. */
export function useOrderStatusLabel() {
  const {t} = useLingui()
  return (status: string): string =>
    Object.hasOwn(ORDER_LABELS, status)
      ? t(ORDER_LABELS[status as keyof typeof ORDER_LABELS])
      : status
}

export function useBookingStatusLabel() {
  const {t} = useLingui()
  return (status: string): string => statusLabel(status, t)
}
