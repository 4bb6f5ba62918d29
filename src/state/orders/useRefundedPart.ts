import type {CommerceOrder} from '@/lib/trade/api/types'
import {useTroubleOf} from './useTroubleOf'

/** How much returns and disputes have brought back to the buyer, of an order that stands, or that they argue about again. */
export function useRefundedPart(order: CommerceOrder, isBuyer: boolean): number {
  const mayBePart = order.status === 'partially_refunded' || order.status === 'disputed'
  const {back} = useTroubleOf(order, isBuyer, mayBePart)
  return mayBePart ? back : 0
}
