import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {CREATOR, listPath} from '@/lib/api/mirvak/creator/request'
import {idInPath} from '@/lib/trade/api/request'

export type VerificationRequestStatus = 'pending' | 'under_review' | 'approved' | 'rejected'

export interface Badge {
  /** One of the types that can be asked for; null for an account without a badge. */
  badge_type: string | null
}

/** How far the own request is. All of it is null for who never asked. */
export interface VerificationStatus extends Badge {
  status: string | null
  reason?: string | null
}

export interface BadgeRequest {
  badge_type: string
  category: string
  text: string
  link: string
}

/** A request as administrators see it. */
export interface VerificationRequest extends BadgeRequest {
  id: string
  did: string
  handle?: string
  display_name?: string | null
  avatar?: string | null
  status: string
  reason?: string | null
  created_at: string
}

export interface VerificationRequests {
  requests?: VerificationRequest[]
  cursor?: string
}

const PATH = `${CREATOR}/verification`

export async function getVerificationBadge(did: string, client = getMirvakApiClient()) {
  return unwrap(await client.get<Badge>(listPath('verification/badge', {did})))
}

/** The badges of several accounts, by their DID. */
export async function batchLookupBadges(dids: readonly string[], client = getMirvakApiClient()) {
  return unwrap(await client.post<Record<string, Badge | undefined>>(`${PATH}/badges`, {dids}))
}

export async function getVerificationStatus(client = getMirvakApiClient()) {
  return unwrap(await client.get<VerificationStatus>(`${PATH}/status`))
}

export async function submitVerificationRequest(
  request: BadgeRequest & {requestKey?: string},
  client = getMirvakApiClient(),
) {
  return unwrap(await client.post<VerificationRequest>(`${PATH}/requests`, request))
}

/** Only for administrators. */
export async function getAdminVerificationRequests(
  {status, cursor, limit}: {status?: string; cursor?: string; limit?: number} = {},
  client = getMirvakApiClient(),
) {
  const path = listPath('verification/admin/requests', {status, limit, cursor})
  return unwrap(await client.get<VerificationRequests>(path))
}

export interface Review {
  id: string
  decision: Exclude<VerificationRequestStatus, 'pending'>
  reason: string
}

export async function reviewVerificationRequest(
  {id, ...review}: Review & {requestKey?: string},
  client = getMirvakApiClient(),
) {
  const path = `${PATH}/admin/requests/${idInPath(id)}/review`
  return unwrap(await client.post<VerificationRequest>(path, review))
}
