import {useOrderStatusLabels} from '@/components/shop/seller-list/status-labels'
import {isFoodOnlyStatus} from '@/lib/food/status'
import {statusesOf, TO_DO} from '@/lib/orders/statuses'

/** For a filter by every status; the app's own road is `useSaleStatus`. */
export const useStatusLabels = useOrderStatusLabels

/** By the status alone, for goods; the app's own road is `isToDo`. */
export const needsAction = (status: string) =>
  statusesOf(TO_DO).includes(status) && !isFoodOnlyStatus(status)
