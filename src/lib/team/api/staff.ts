import {date, flag, having, id, need, or, orNone, row, rows, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {readRows} from '@/lib/api/mirvak/rows'
import {COMMERCE} from '@/lib/trade/api/request'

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

const readStaffMembership = row<StaffMembership>({
  id: need(id),
  storeDid: need(text),
  role: or(text, ''),
  isActive: or(flag, false),
  acceptedAt: or(date, null),
  displayName: or(text, ''),
})

/** Somebody who works in a store, for those who run it. */
export interface StaffMember extends StaffMembership {
  staffDid: string
  resourceId: string | null
}

const readStaffMember = row<StaffMember>({
  ...readStaffMembership.fields,
  staffDid: need(text),
  resourceId: or(id, null),
})

/** Without a store: one's own. */
export async function listStaff(storeDid?: string, client = getMirvakApiClient()) {
  const path = formQuery(PATH, ifSet({sellerDid: storeDid}))
  return unwrap(await client.get(path), rows(readStaffMember))
}

export async function getMyStaffMemberships(client = getMirvakApiClient()) {
  const rows = unwrap(await client.get(`${PATH}/me`)) ?? []
  return readRows(rows, readStaffMembership)
}

export interface StaffCandidate {
  did: string
  handle: string
  displayName?: string
  avatar?: string
}

const readStaffCandidate = row<StaffCandidate>({
  did: need(text),
  handle: or(text, ''),
  displayName: text,
  avatar: text,
})

export async function searchUsersForStaff(q: string, client = getMirvakApiClient()) {
  const rows = unwrap(await client.get(formQuery(`${PATH}/search`, {q}))) ?? []
  return readRows(rows, readStaffCandidate)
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
  return unwrap(await client.post(PATH, invite), orNone(having({resourceId: id}))) ?? {}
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
