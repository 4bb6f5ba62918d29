import {useOrderStatusLabels} from '@/components/shop/seller-list/status-labels'

const LABELLED = [
  ...(['pending', 'paid', 'confirmed', 'shipped', 'delivered', 'completed'] as const),
  ...(['cancelled', 'refunded', 'disputed'] as const),
]

/** For a filter by every status; the app's own road is `useSaleStatus`. */
export function useStatusLabels(): Record<(typeof LABELLED)[number], string> {
  const {pending, paid, confirmed, shipped, delivered, completed, ...rest} = useOrderStatusLabels()
  const {cancelled, refunded, disputed} = rest
  return {
    pending,
    paid,
    confirmed,
    shipped,
    delivered,
    completed,
    cancelled,
    refunded,
    disputed,
  }
}

/** The order waits for its seller. */
export const needsAction = (status: string) => ['pending', 'paid', 'confirmed'].includes(status)

/** What the list can be narrowed to: the statuses that are asked for. */
export const FILTERS = [
  undefined,
  'pending,paid,confirmed,received,preparing,ready',
  'shipped,out_for_delivery',
  'delivered,completed,picked_up,partially_refunded,dispute_won',
  'cancelled,refunded,disputed,dispute_lost,payment_failed',
]
export const TO_DO = 1
