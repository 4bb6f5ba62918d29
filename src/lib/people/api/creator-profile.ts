import {flag, id, list, need, number, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {CREATOR, listPath} from '@/lib/api/mirvak/creator/request'
import {idInPath} from '@/lib/api/mirvak/request'

/** A post that its author keeps at the top. */
export interface PinnedPost {
  id: string
  uri: string
}

const readPinnedPost = row<PinnedPost>({id: need(id), uri: need(text)})

/** Something that somebody has reached, or is on the way to. */
interface Milestone {
  id: string
  title: string
  current: number
  target: number
  completed: boolean
  celebrated?: boolean
}

const readMilestone = row<Milestone>({
  id: need(id),
  title: or(text, ''),
  current: need(number),
  target: need(number),
  completed: or(flag, false),
  celebrated: flag,
})

const PINS = `${CREATOR}/pinned-posts`
const MILESTONES = `${CREATOR}/milestones`

interface PinnedPosts {
  posts?: PinnedPost[]
}

const readPinnedPosts = row<PinnedPosts>({posts: list(readPinnedPost)})

export async function getPinnedPosts(did: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(listPath('pinned-posts', {did})), readPinnedPosts)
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

interface Milestones {
  milestones?: Milestone[]
}

const readMilestones = row<Milestones>({milestones: list(readMilestone)})

/** What an account has reached. */
export async function getPublicMilestones(did: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(listPath('milestones', {did})), readMilestones)
}

/** The own ones, also those that are still ahead. */

export async function celebrateMilestone(id: string, client = getMirvakApiClient()) {
  unwrap(await client.post(`${MILESTONES}/${idInPath(id)}/celebrate`))
}

/** Has them counted anew. */
export async function syncMilestones(client = getMirvakApiClient()) {
  unwrap(await client.post(`${MILESTONES}/sync`))
}
