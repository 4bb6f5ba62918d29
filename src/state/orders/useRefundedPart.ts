import type {CommerceOrder} from '@/lib/trade/api/types'
import {useTroubleOf} from './useTroubleOf'

/** How much a return and a dispute have brought back to the buyer, of an order that stands all the same. */
export function useRefundedPart(order: CommerceOrder, isBuyer: boolean): number {
  const isPart = order.status === 'partially_refunded'
  const {dispute, sentBack} = useTroubleOf(order, isBuyer, isPart)
  const returned = sentBack?.status === 'refunded' ? sentBack.refundAmount : 0
  return isPart ? (dispute?.refundAmount ?? 0) + (returned ?? 0) : 0
}
