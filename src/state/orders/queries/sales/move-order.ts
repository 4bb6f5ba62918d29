import {useQueryClient} from '@tanstack/react-query'
import {moveFoodOrder} from '@/lib/food/api/requests'
import {isFoodOrder} from '@/lib/food/order'
import {type OrderMove, updateOrderStatus} from '@/lib/orders/api/orders'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {keysOfOrder, showStanding} from '@/state/orders/queries/orders'
import {giveToCook} from '@/state/team/cook'
import {useSettlingMutation} from '@/state/trade/queries/hooks'

/** Moves an order on. What a kitchen does has a request of its own; calling it off is the same for all. */
export async function moveOrder(
  order: CommerceOrder,
  move: OrderMove,
): Promise<CommerceOrder | undefined> {
  if (!isFoodOrder(order) || move.status === 'cancelled') return updateOrderStatus(order.id, move)
  await moveFoodOrder({orderId: order.id, status: move.status})
}

interface Moved extends OrderMove {
  order: CommerceOrder
}

export function useMoveOrderMutation() {
  const queryClient = useQueryClient()
  return useSettlingMutation(
    async ({order, ...move}: Moved) => {
      const now = await moveOrder(order, move)
      showStanding(queryClient, order.id, now ?? move)
      const {id: orderId, sellerDid} = order
      if (move.status === 'preparing') void giveToCook(queryClient, {orderId, sellerDid})
    },
    ({order}) => keysOfOrder({orderId: order.id}),
  )
}
