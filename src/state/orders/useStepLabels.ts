import {useLingui} from '@lingui/react/macro'
import {isLeftWaiting} from '@/lib/food/order'
import {isFetchedOrder} from '@/lib/orders/goods'
import type {CommerceOrder, OrderStatus} from '@/lib/trade/api/types'

/** What the button says that brings an order there. */
export function useStepLabels(order: CommerceOrder): {[Status in OrderStatus]?: string} {
  const {t} = useLingui()
  return {
    confirmed: isFetchedOrder(order) ? t`Yes, it can be picked up` : t`Confirm the order`,
    shipped: t({message: 'Send it', context: 'A parcel'}),
    delivered: t`It has arrived`,
    completed: t`Close the order`,
    preparing: t`Start cooking`,
    ready: t`It is ready`,
    picked_up: t`It was picked up`,
    // Whoever brings it then, it is no courier.
    out_for_delivery: isLeftWaiting(order) ? t`It is on its way` : t`Give it to the courier`,
  }
}
