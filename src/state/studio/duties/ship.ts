import {useQueryClient} from '@tanstack/react-query'
import {kindOf} from '@/lib/errors/kinds'
import {getOrder, updateOrderStatus} from '@/lib/orders/api/orders'
import {nextStepOf} from '@/lib/orders/next-step'
import {keysOfOrder} from '@/state/orders/queries/orders'
import {useSettlingMutation} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {putInPages} from '@/state/trade/queries/pages'

/** Who may carry a parcel. The last one stands for all others. */
export const CARRIERS = ['DHL', 'Amana', 'La Poste', 'Chronopost', 'UPS', 'FedEx', 'Other'] as const
export type Carrier = (typeof CARRIERS)[number]

export interface Shipment {
  orderId: string
  trackingNumber?: string
  carrier?: Carrier
}

/**
 * Says yes to an order where nobody has yet, and sends it. The order itself tells where it stands: a try that
 * broke off in the middle has brought it further than the list knows.
 */
async function shipOrder({orderId, trackingNumber = '', carrier}: Shipment) {
  if (nextStepOf(await getOrder(orderId)) === 'confirmed') {
    await updateOrderStatus(orderId, {status: 'confirmed'})
  }
  try {
    return await updateOrderStatus(orderId, {
      status: 'shipped',
      trackingNumber: trackingNumber.trim() || undefined,
      sellerNotes: carrier && `Carrier: ${carrier}`,
    })
  } catch (error) {
    if (kindOf(error) === 'refused') throw error
    // The answer can get lost although the order is on its way.
    const now = await getOrder(orderId).catch(() => undefined)
    if (now?.status === 'shipped') return now
    throw error
  }
}

export function useShipOrderMutation() {
  const queryClient = useQueryClient()
  return useSettlingMutation(async (shipment: Shipment) => {
    const sent = await shipOrder(shipment)
    if (sent) putInPages(queryClient, COMMERCE_QUERY_KEYS.sellerOrders, 'orders', sent)
    return sent
  }, keysOfOrder)
}
