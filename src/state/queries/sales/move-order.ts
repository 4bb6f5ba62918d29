import {type OrderMove, updateOrderStatus} from '@/lib/api/mirvak/commerce/orders'
import type {CommerceOrder} from '@/lib/api/mirvak/commerce/types'
import {moveFoodOrder} from '@/lib/api/mirvak/food/requests'
import {isFoodOrder} from '@/lib/food/order'
import {useSettlingMutation} from '@/state/queries/commerce/hooks'
import {keysOfOrder} from '@/state/queries/commerce/orders'

/** Moves an order on. What a kitchen does has a request of its own; calling it off is the same for all. */
export const moveOrder = (order: CommerceOrder, move: OrderMove): Promise<unknown> =>
  isFoodOrder(order) && move.status !== 'cancelled'
    ? moveFoodOrder({orderId: order.id, status: move.status})
    : updateOrderStatus(order.id, move)

interface Moved extends OrderMove {
  order: CommerceOrder
}

export const useMoveOrderMutation = () =>
  useSettlingMutation(
    ({order, ...move}: Moved) => moveOrder(order, move),
    ({order}) => keysOfOrder({orderId: order.id}),
  )
