import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {COMMERCE, formQuery, idInPath, ifSet} from '@/lib/trade/api/request'

const PATH = `${COMMERCE}/staff`
const place = (id: string) => `${PATH}/${idInPath(id)}`

export type StaffRole =
  'owner' | 'admin' | 'stylist' | 'viewer' | 'orders_manager' | 'products_manager'

/** One store that somebody works in. */
export interface StaffMembership {
  id: string
  storeDid: string
  role: StaffRole
  isActive: boolean
  /** Nothing while they are only invited. */
  acceptedAt: string | null
  displayName: string
}

/** Somebody who works in a store, for those who run it. */
export interface StaffMember extends StaffMembership {
  staffDid: string
  resourceId: string | null
}

/** Without a store: one's own. */
export async function listStaff(storeDid?: string, client = getMirvakApiClient()) {
  const path = formQuery(PATH, ifSet({sellerDid: storeDid}))
  return readRows<StaffMember>(unwrap(await client.get(path)) ?? [], ['id', 'staffDid', 'role'])
}

export async function getMyStaffMemberships(client = getMirvakApiClient()) {
  const rows = unwrap(await client.get(`${PATH}/me`)) ?? []
  return readRows<StaffMembership>(rows, ['id', 'storeDid', 'role'])
}

export interface StaffCandidate {
  did: string
  handle: string
  displayName?: string
  avatar?: string
}

export async function searchUsersForStaff(q: string, client = getMirvakApiClient()) {
  const rows = unwrap(await client.get(formQuery(`${PATH}/search`, {q}))) ?? []
  return readRows<StaffCandidate>(rows, ['did', 'handle'])
}

export interface StaffInvite {
  staffDid: string
  role: 'stylist' | 'admin' | 'viewer'
  displayName?: string
  /** They can be booked, too, under this name. */
  createResource?: boolean
  resourceName?: string
  resourceColor?: string
  resourceTimezone?: string
  /** One for each intent: see `createKeyed`. */
  requestKey?: string
}

export async function inviteStaff(invite: StaffInvite, client = getMirvakApiClient()) {
  return unwrap(await client.post<{resourceId?: string}>(PATH, invite)) ?? {}
}

export async function acceptStaff(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.post(`${place(id)}/accept`, {}))
}

export async function declineStaff(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.post(`${place(id)}/decline`, {}))
}

export async function removeStaff(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.delete(place(id)))
}
