import {useLingui} from '@lingui/react/macro'
import {statusLabel} from '@/components/trade/booking-row/status'
import {ORDER_LABELS} from '@/lib/market/order-status'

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

/** Whether a row is what somebody looks for. */
export function matches(query: string | undefined, ...fields: (string | null | undefined)[]) {
  const wanted = query?.trim().toLowerCase()
  return !wanted || fields.some(field => field?.toLowerCase().includes(wanted))
}
