import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {CREATOR, listPath} from '@/lib/api/mirvak/creator/request'
import {idInPath} from '@/lib/trade/api/request'

/** A post that its author keeps at the top. */
export interface PinnedPost {
  id: string
  uri: string
}

/** Something that somebody has reached, or is on the way to. */
export interface Milestone {
  id: string
  title: string
  current: number
  target: number
  completed: boolean
  celebrated?: boolean
}

const PINS = `${CREATOR}/pinned-posts`
const MILESTONES = `${CREATOR}/milestones`

export interface PinnedPosts {
  posts?: PinnedPost[]
}

export async function getPinnedPosts(did: string, client = getMirvakApiClient()) {
  return unwrap(await client.get<PinnedPosts>(listPath('pinned-posts', {did})))
}

export async function pinPost(uri: string, client = getMirvakApiClient()) {
  unwrap(await client.post(PINS, {uri}))
}

export async function unpinPost(id: string, client = getMirvakApiClient()) {
  unwrap(await client.delete(`${PINS}/${idInPath(id)}`))
}

/** All of them, in their new order. */
export async function reorderPinnedPosts(uris: readonly string[], client = getMirvakApiClient()) {
  unwrap(await client.put(PINS, {uris}))
}

export interface Milestones {
  milestones?: Milestone[]
}

/** What an account has reached. */
export async function getPublicMilestones(did: string, client = getMirvakApiClient()) {
  return unwrap(await client.get<Milestones>(listPath('milestones', {did})))
}

/** The own ones, also those that are still ahead. */
export async function getMyMilestones(client = getMirvakApiClient()) {
  return unwrap(await client.get<Milestones>(MILESTONES))
}

export async function celebrateMilestone(id: string, client = getMirvakApiClient()) {
  unwrap(await client.post(`${MILESTONES}/${idInPath(id)}/celebrate`))
}

/** Has them counted anew. */
export async function syncMilestones(client = getMirvakApiClient()) {
  unwrap(await client.post(`${MILESTONES}/sync`))
}
