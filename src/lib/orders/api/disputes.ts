import {date, id, list, need, number, or, row, text} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {formQuery, idInPath} from '@/lib/api/mirvak/request'
import {readRows} from '@/lib/api/mirvak/rows'
import {firstOf} from '@/lib/api/mirvak/wire'
import {COMMERCE} from '@/lib/trade/api/request'

const PATH = `${COMMERCE}/disputes`
const place = (id: string) => `${PATH}/${idInPath(id)}`

export type DisputeRole = 'buyer' | 'seller'

export interface Dispute {
  id: string
  orderId: string
  status: string
  reason?: string
  description?: string
  buyerDid?: string
  buyerName?: string
  buyerDisplayName?: string
  customerName?: string
  buyerAvatar?: string
  createdAt?: string
  /** How it ended. */
  resolution?: string
  refundAmount?: number
  messages?: DisputeMessage[]
}

/** The name of whoever complains, as far as the backend tells one. */
export const complainantOf = (
  dispute: Pick<Dispute, 'buyerName' | 'buyerDisplayName' | 'customerName'>,
) => dispute.buyerName || dispute.buyerDisplayName || dispute.customerName

/** The seller is asked something. What is being looked at waits for somebody else. */
export const isOpenDispute = ({status}: Dispute) =>
  ['open', 'pending', 'escalated'].includes(status)

/** Nothing is decided yet: both sides can say more, and end it. */
export const isUnsettled = (dispute: Dispute) =>
  isOpenDispute(dispute) || ['under_review', 'seller_responded'].includes(dispute.status)

export interface DisputeMessage {
  id: string
  /** The DID of whoever wrote it. */
  by: string
  text: string
  images: string[]
  createdAt: string
}

const readDisputeMessage = row<DisputeMessage>({
  id: need(id),
  by: or(text, ''),
  text: or(text, ''),
  images: or(list(text), []),
  createdAt: or(date, ''),
})

const readFields = row<Dispute>({
  id: need(id),
  orderId: or(id, ''),
  // Nobody has looked at one that tells of no state.
  status: or(text, 'open'),
  reason: text,
  description: text,
  buyerDid: text,
  buyerName: text,
  buyerDisplayName: text,
  customerName: text,
  buyerAvatar: text,
  createdAt: date,
  resolution: text,
  refundAmount: number,
  messages: list(readDisputeMessage),
})

/** Either spelling will do. */
const readDispute = (value: unknown) => {
  if (!isRecord(value)) return
  return readFields({
    ...value,
    id: firstOf(value, 'id', '_id'),
    orderId: firstOf(value, 'orderId', 'order_id'),
  })
}

/** `sellerDid`: the shop that the caller works for, where it is not the own one. */
export async function getDisputes(
  role: DisputeRole,
  client = getMirvakApiClient(),
  sellerDid?: string,
) {
  const reply = unwrap(await client.get(formQuery(PATH, {role, sellerDid})))
  return readRows((isRecord(reply) ? reply.disputes : reply) ?? [], readDispute)
}

export async function getDispute(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(place(id)), readDispute)
}

export interface DisputeInput {
  orderId: string
  reason: string
  description?: string
  /** Pictures, by their addresses on the own backend. */
  images?: string[]
}

export async function createDispute(input: DisputeInput, client = getMirvakApiClient()) {
  return unwrap(await client.post(PATH, input), readDispute)
}

export async function respondToDispute(id: string, text: string, client = getMirvakApiClient()) {
  return unwrap(await client.post(`${place(id)}/respond`, {text}), readDispute)
}

/** What the seller grants, or how the buyer ends it. */
export type DisputeOutcome = 'full_refund' | 'partial_refund' | 'replacement' | 'withdrawn'

export async function resolveDispute(
  id: string,
  {outcome, amount}: {outcome: DisputeOutcome; amount?: number},
  client = getMirvakApiClient(),
) {
  return unwrap(await client.post(`${place(id)}/resolve`, {outcome, amount}), readDispute)
}

/** Pictures, by their addresses on the own backend. */
export async function submitDisputeEvidence(
  id: string,
  evidence: {text?: string; images?: string[]},
  client = getMirvakApiClient(),
) {
  return unwrap(await client.post(`${place(id)}/evidence`, evidence))
}
