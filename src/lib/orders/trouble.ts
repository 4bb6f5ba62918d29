import {roundMoney} from '@/lib/currency/sums'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {type Dispute, isUnsettled} from './api/disputes'
import type {OrderReturn} from './api/returns'
import {isGivenBack} from './paid'
import {promisedAnew} from './promised'
import {isReturnOver, summarizeReturn} from './return-summary'

/** A return tells the sum of its order, and not how that stands. */
type Paid = Pick<CommerceOrder, 'id' | 'total' | 'currency'> &
  Partial<Pick<CommerceOrder, 'status'>>

/**
 * What is going on about an order, and what is left to do and to give back. It can be sent back and argued over at once, and
 * argued over again: whoever looks at one of these alone pays twice. Of all disputes and returns, those of the order count.
 */
export function troubleOf(
  {id, total, currency = '', status = ''}: Paid,
  allDisputes?: readonly Dispute[],
  allReturns?: readonly OrderReturn[],
) {
  const disputes = allDisputes?.filter(({orderId}) => orderId === id)
  const sentBack = allReturns?.find(({orderId}) => orderId === id)
  const arguing = disputes?.find(isUnsettled)
  const settled = disputes?.filter(one => !isUnsettled(one)) ?? []
  const refunds = [...settled, ...(sentBack?.status === 'refunded' ? [sentBack] : [])]
  const sum = refunds.reduce((sum, {refundAmount = 0}) => sum + refundAmount, 0)
  const back = roundMoney(sum, currency)
  const isAllBack = isGivenBack(status) || (back > 0 && back >= total)
  return {
    disputes,
    sentBack,
    /** The one that still goes on. */
    arguing,
    isOpen: !!arguing || (!!sentBack && !isReturnOver(sentBack)),
    isPromisedAnew: promisedAnew(disputes).has(id),
    /** What the buyer has got back by them. */
    back,
    left: isAllBack ? 0 : roundMoney(total - back, currency),
    isAllBack,
  }
}

/** What a return still costs: a dispute can have given a part back before. */
export function leftToRefund(sentBack: OrderReturn, disputes?: readonly Dispute[]) {
  const {amount, currency} = summarizeReturn(sentBack)
  const total = Number(sentBack.orderTotal)
  if (!amount || !total || isReturnOver(sentBack)) return amount
  return Math.min(amount, troubleOf({id: sentBack.orderId, total, currency}, disputes).left)
}
