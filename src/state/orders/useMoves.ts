import {useRef} from 'react'
import {useOnce} from '@/base/useOnce'
import {getOrder, type OrderMove} from '@/lib/orders/api/orders'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {keysOfOrder} from '@/state/orders/queries/orders'
import {useMoveOrderMutation} from '@/state/orders/queries/sales/move-order'
import {useSureChange} from '@/state/trade/queries/sure'

const SETTLES_MS = 600

/**
 * Brings an order on. One press at a time; and since the next step then stands on the same button, a second
 * tap that was meant for the last one does nothing.
 */
export function useMoves(order: CommerceOrder) {
  const {id} = order
  const {once} = useOnce()
  const {mutateAsync, isPending} = useMoveOrderMutation()
  const makeSure = useSureChange(keysOfOrder({orderId: id}))
  const movedAt = useRef(Number.NEGATIVE_INFINITY)

  const move = async (to: OrderMove) => {
    const isMoved = async () => {
      const {status, trackingNumber} = await getOrder(id)
      return status === to.status && (!to.trackingNumber || trackingNumber === to.trackingNumber)
    }
    try {
      await makeSure(() => mutateAsync({order, ...to}), isMoved)
    } finally {
      movedAt.current = performance.now()
    }
  }
  return {
    isBusy: isPending,
    move,
    once: (act: () => Promise<unknown>) => {
      if (performance.now() - movedAt.current > SETTLES_MS) once(act)
    },
  }
}
