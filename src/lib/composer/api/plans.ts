import {date, id, list, need, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {CREATOR, listPath} from '@/lib/api/mirvak/creator/request'
import {idInPath} from '@/lib/api/mirvak/request'

export type ScheduledPostStatus =
  'draft' | 'scheduled' | 'publishing' | 'published' | 'failed' | 'cancelled'

/** A post that goes out by itself when its time comes. */
export interface ScheduledPost {
  id: string
  text: string
  /** A draft may have no time yet. */
  scheduled_at?: string | null
  /** One of `ScheduledPostStatus`, or one that is new there. */
  status: string
  /** Of the post that came of it. */
  uri?: string | null
  /** Why it did not go out. */
  error?: string | null
}

const readScheduledPost = row<ScheduledPost>({
  id: need(id),
  text: or(text, ''),
  scheduled_at: date,
  status: or(text, ''),
  uri: text,
  error: text,
})

export interface ScheduledPosts {
  posts?: ScheduledPost[]
  cursor?: string
}

const readScheduledPosts = row<ScheduledPosts>({
  posts: list(readScheduledPost),
  cursor: text,
})

interface Asked {
  status?: string
  cursor?: string
  limit?: number
}

const PATH = `${CREATOR}/schedule/posts`

export async function getScheduledPosts(
  {status, cursor, limit}: Asked = {},
  client = getMirvakApiClient(),
) {
  const path = listPath('schedule/posts', {status, limit, cursor})
  return unwrap(await client.get(path), readScheduledPosts)
}

/** What is planned between two instants. */
export async function getContentCalendar(
  {start, end}: {start?: string; end?: string},
  client = getMirvakApiClient(),
) {
  const path = listPath('schedule/calendar', {start, end})
  return unwrap(await client.get(path), readScheduledPosts)
}

export interface PlanInput {
  text: string
  scheduled_at?: string
  status: 'draft' | 'scheduled'
}

export async function createScheduledPost(
  input: PlanInput & {requestKey?: string},
  client = getMirvakApiClient(),
) {
  return unwrap(await client.post(PATH, input))
}

export async function updateScheduledPost(
  {id, ...changes}: Partial<PlanInput> & {id: string},
  client = getMirvakApiClient(),
) {
  return unwrap(await client.patch(`${PATH}/${idInPath(id)}`, changes))
}

export async function deleteScheduledPost(id: string, client = getMirvakApiClient()) {
  unwrap(await client.delete(`${PATH}/${idInPath(id)}`))
}
