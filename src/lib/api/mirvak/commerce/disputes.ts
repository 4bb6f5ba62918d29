import {getMirvakApiClient, unwrap} from '../client'
import {readRows} from '../rows'
import {COMMERCE, formQuery, idInPath} from './request'

const PATH = `${COMMERCE}/disputes`
const place = (id: string) => `${PATH}/${idInPath(id)}`

export type DisputeRole = 'buyer' | 'seller'

export interface Dispute {
  id: string
  orderId: string
  /** "open", "pending" and "escalated" wait for an end. */
  status: string
  reason?: string
  description?: string
  buyerName?: string
  buyerAvatar?: string
}

export async function getDisputes(role: DisputeRole, client = getMirvakApiClient()) {
  const reply = unwrap(
    await client.get<Dispute[] | {disputes?: Dispute[]}>(formQuery(PATH, {role})),
  )
  const rows = Array.isArray(reply) ? reply : reply?.disputes
  return readRows<Dispute>(rows ?? [], ['id', 'orderId', 'status'])
}

export async function getDispute(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.get<Dispute>(place(id)))
}

export interface DisputeInput {
  orderId: string
  reason: string
  description?: string
}

export async function createDispute(input: DisputeInput, client = getMirvakApiClient()) {
  return unwrap(await client.post<Dispute>(PATH, input))
}

export async function respondToDispute(id: string, text: string, client = getMirvakApiClient()) {
  return unwrap(await client.post<Dispute>(`${place(id)}/respond`, {text}))
}

export async function resolveDispute(id: string, outcome: string, client = getMirvakApiClient()) {
  return unwrap(await client.post<Dispute>(`${place(id)}/resolve`, {outcome}))
}

/** Pictures, by their addresses on the own backend. */
export async function submitDisputeEvidence(
  id: string,
  evidence: {text?: string; images?: string[]},
  client = getMirvakApiClient(),
) {
  return unwrap(await client.post<Dispute>(`${place(id)}/evidence`, evidence))
}
