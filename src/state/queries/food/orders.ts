import {useMutation, useQueryClient} from '@tanstack/react-query'
import {moveFoodOrder} from '@/lib/api/mirvak/food-orders'
import {refresh} from '@/state/queries/commerce/hooks'
import {keysOfOrder} from '@/state/queries/commerce/orders'

/** A step of the kitchen. A refusal can mean that the order has moved on: it is asked for again then, too. */
export function useMoveFoodOrderMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: moveFoodOrder,
    onSettled: (_data, _error, order) => void refresh(queryClient, keysOfOrder(order)),
  })
}
