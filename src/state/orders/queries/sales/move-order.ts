import {moveFoodOrder} from '@/lib/food/api/requests'
import {isFoodOrder} from '@/lib/food/order'
import {type OrderMove, updateOrderStatus} from '@/lib/orders/api/orders'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {keysOfOrder} from '@/state/orders/queries/orders'
import {useSettlingMutation} from '@/state/trade/queries/hooks'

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
