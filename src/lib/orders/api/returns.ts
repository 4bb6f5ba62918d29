import {date, having, id, list, need, number, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, promised, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {isOwnReason, type ReturnReason} from '@/lib/orders/return-reasons'
import {COMMERCE} from '@/lib/trade/api/request'

const RETURNS = `${COMMERCE}/returns`

export interface OrderReturn {
  id: string
  rmaNumber?: string
  orderId: string
  orderNumber?: string
  status: 'pending' | 'approved' | 'rejected' | 'shipped_back' | 'received' | 'refunded' | 'closed'
  reasonCategory?: ReturnReason
  currency?: string
  orderTotal?: number
  refundAmount?: number
  productTitle?: string
  serviceTitle?: string
  /** In the buyer's own words. */
  reason?: string
  notes?: string
  /** Of the parcel that brings it back. */
  trackingNumber?: string
  createdAt?: string
  buyerDisplayName?: string
  buyerHandle?: string
  buyerAvatar?: string
  /** "stripe" for a card payment. */
  paymentMethod?: string
  /** "digital" for a file, of which nothing comes back. */
  deliveryMethod?: string
}

const ownReason = (value: unknown) => {
  const told = text(value)
  return told && isOwnReason(told) ? told : undefined
}

const readOrderReturn = row<OrderReturn>({
  id: need(id),
  rmaNumber: id,
  orderId: need(id),
  orderNumber: id,
  // Nobody has decided on one that tells of no state.
  status: or(text, 'pending'),
  reasonCategory: text,
  currency: text,
  orderTotal: number,
  refundAmount: number,
  productTitle: text,
  serviceTitle: text,
  reason: ownReason,
  notes: text,
  trackingNumber: id,
  createdAt: date,
  buyerDisplayName: text,
  buyerHandle: text,
  buyerAvatar: text,
  paymentMethod: text,
  deliveryMethod: text,
})

/** `sellerDid`: the shop that the caller works for, where it is not the own one. */
export const getReturns = async (
  role = 'seller',
  status?: string,
  client = getMirvakApiClient(),
  {limit, offset, sellerDid}: {limit?: number; offset?: number; sellerDid?: string} = {},
) =>
  unwrap(
    await client.get(
      formQuery(`${RETURNS}?`, {role, ...ifSet({status}), limit, offset, sellerDid}),
    ),
    having({returns: list(readOrderReturn)}),
  )

export const getReturn = async (id: string, client = getMirvakApiClient()) =>
  unwrap(await client.get(`${RETURNS}/${idInPath(id)}`), readOrderReturn)

export const createReturn = (request: {
  orderId: string
  reason: string
  reasonCategory: ReturnReason
  notes?: string
}) => apiCall('POST', RETURNS, request)

const act =
  <Details extends object>(action: 'approve' | 'reject' | 'ship' | 'receive' | 'refund') =>
  ({id, ...details}: Details & {id: string}) =>
    apiCall('POST', `${RETURNS}/${idInPath(id)}/${action}`, details)

export const approveReturn = act('approve')
export const rejectReturn = act<{sellerNotes: string}>('reject')
export const shipReturn = act<{trackingNumber?: string}>('ship')
export const receiveReturn = act('receive')

interface ReturnRefund {
  id: string
  /** Without it the whole order is refunded. */
  refundAmount?: number
  orderId?: string
  requestKey?: string
}

/** Money went back once the return says so: an answer without it is a lost one. */
export const refundReturn = (refund: ReturnRefund) =>
  act<ReturnRefund>('refund')(refund).then(promised(readOrderReturn))
