import {sumByCurrency} from '@/lib/currency/sums'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useTroubleOf} from './useTroubleOf'

/** How much returns and disputes have brought back to the buyer, of an order that stands, or that they argue about again. */
export function useRefundedPart(order: CommerceOrder, isBuyer: boolean): number {
  const {id, status, currency = ''} = order
  const mayBePart = status === 'partially_refunded' || status === 'disputed'
  const {disputes, sentBack} = useTroubleOf(order, isBuyer, mayBePart)
  if (!mayBePart) return 0
  const returned = sentBack?.status === 'refunded' ? [sentBack] : []
  const parts = [...(disputes.data ?? []).filter(({orderId}) => orderId === id), ...returned]
  const [sum] = sumByCurrency(parts.map(({refundAmount: amount = 0}) => ({amount, currency})))
  return sum?.amount ?? 0
}
