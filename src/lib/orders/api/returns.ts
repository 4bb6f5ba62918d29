import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, COMMERCE, formQuery, idInPath, ifSet} from '@/lib/trade/api/request'

const RETURNS = `${COMMERCE}/returns`

export type ReturnReason =
  'defective' | 'wrong_item' | 'not_as_described' | 'changed_mind' | 'other'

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
  /** What the buyer says. */
  reason?: string
  notes?: string
  createdAt?: string
  buyerDisplayName?: string
  buyerHandle?: string
  buyerAvatar?: string
  /** "stripe" for a card payment. */
  paymentMethod?: string
}

/** `sellerDid`: the shop that the caller works for, where it is not the own one. */
export const getReturns = async (
  role = 'seller',
  status?: string,
  client = getMirvakApiClient(),
  {limit, offset, sellerDid}: {limit?: number; offset?: number; sellerDid?: string} = {},
) =>
  unwrap(
    await client.get<{returns?: OrderReturn[]}>(
      formQuery(`${RETURNS}?`, {role, ...ifSet({status}), limit, offset, sellerDid}),
    ),
  )

export const getReturn = async (id: string, client = getMirvakApiClient()) =>
  unwrap(await client.get<OrderReturn>(`${RETURNS}/${idInPath(id)}`))

export const createReturn = (request: {
  orderId: string
  reason: string
  reasonCategory: ReturnReason
  notes?: string
}) => apiCall<OrderReturn>('POST', RETURNS, request)

const act =
  <Details extends object>(action: 'approve' | 'reject' | 'ship' | 'receive' | 'refund') =>
  ({id, ...details}: Details & {id: string}) =>
    apiCall<OrderReturn>('POST', `${RETURNS}/${idInPath(id)}/${action}`, details)

export const approveReturn = act('approve')
export const rejectReturn = act<{sellerNotes: string}>('reject')
export const shipReturn = act<{trackingNumber?: string}>('ship')
export const receiveReturn = act('receive')
/** Without an amount the whole order is refunded. */
export const refundReturn = act<{refundAmount?: number; orderId?: string; requestKey?: string}>(
  'refund',
)
