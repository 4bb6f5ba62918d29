import {date, id, list, map, need, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {CREATOR, listPath} from '@/lib/api/mirvak/creator/request'
import {idInPath} from '@/lib/api/mirvak/request'

export type VerificationRequestStatus = 'pending' | 'under_review' | 'approved' | 'rejected'

export interface Badge {
  /** One of the types that can be asked for; null for an account without a badge. */
  badge_type: string | null
}

const readBadge = row<Badge>({badge_type: or(text, null)})

/** How far the own request is. All of it is null for who never asked. */
export interface VerificationStatus extends Badge {
  status: string | null
  reason?: string | null
}

const readVerificationStatus = row<VerificationStatus>({
  ...readBadge.fields,
  status: or(text, null),
  reason: text,
})

export interface BadgeRequest {
  badge_type: string
  category: string
  text: string
  link: string
}

const readBadgeRequest = row<BadgeRequest>({
  badge_type: or(text, ''),
  category: or(text, ''),
  text: or(text, ''),
  link: or(text, ''),
})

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

const readVerificationRequest = row<VerificationRequest>({
  ...readBadgeRequest.fields,
  id: need(id),
  did: need(text),
  handle: text,
  display_name: text,
  avatar: text,
  status: or(text, 'pending'),
  reason: text,
  created_at: or(date, ''),
})

interface VerificationRequests {
  requests?: VerificationRequest[]
  cursor?: string
}

const readVerificationRequests = row<VerificationRequests>({
  requests: list(readVerificationRequest),
  cursor: text,
})

const PATH = `${CREATOR}/verification`

export async function getVerificationBadge(did: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(listPath('verification/badge', {did})), readBadge)
}

/** The badges of several accounts, by their DID. */
export async function batchLookupBadges(dids: readonly string[], client = getMirvakApiClient()) {
  return unwrap(await client.post(`${PATH}/badges`, {dids}), map(readBadge))
}

export async function getVerificationStatus(client = getMirvakApiClient()) {
  return unwrap(await client.get(`${PATH}/status`), readVerificationStatus)
}

export async function submitVerificationRequest(
  request: BadgeRequest & {requestKey?: string},
  client = getMirvakApiClient(),
) {
  return unwrap(await client.post(`${PATH}/requests`, request))
}

/** Only for administrators. */
export async function getAdminVerificationRequests(
  {status, cursor, limit}: {status?: string; cursor?: string; limit?: number} = {},
  client = getMirvakApiClient(),
) {
  const path = listPath('verification/admin/requests', {status, limit, cursor})
  return unwrap(await client.get(path), readVerificationRequests)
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
  return unwrap(await client.post(path, review))
}
