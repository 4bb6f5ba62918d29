import {useOrderStatusLabels} from '@/components/shop/seller-list/status-labels'
import {isFoodOnlyStatus} from '@/lib/food/status'
import {statusesOf, TO_DO} from '@/lib/orders/statuses'

/** For a filter by every status of goods; the app's own road is `useSaleStatus`. */
export function useStatusLabels() {
  const {pending, paid, confirmed, shipped, delivered, completed, ...rest} = useOrderStatusLabels()
  const {cancelled, refunded, disputed} = rest
  const open = {pending, paid, confirmed, shipped}
  return {...open, delivered, completed, cancelled, refunded, disputed}
}

/** By the status alone, for goods; the app's own road is `isToDo`. */
export const needsAction = (status: string) =>
  statusesOf(TO_DO).includes(status) && !isFoodOnlyStatus(status)
