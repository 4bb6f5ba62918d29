/*
 * Lists the streams that are live and counts who is watching one of them, each with a client that
 * the caller can replace.
 */
import {getMirvakApiClient, unwrap, withQuery} from './client'
import {readRows} from './rows'

export interface LiveStreamRecord {
  id: string
  roomId: string
  title: string
  broadcasterDid: string
  /** "live" while it runs. */
  status: string
  type: 'video' | 'audio'
  visibility: string
  startedAt: string
}

export interface LiveStreamFilters {
  category?: string
  sortBy?: string
  type?: LiveStreamRecord['type']
}

export async function getLiveStreams(
  client = getMirvakApiClient(),
  {category, sortBy, type}: LiveStreamFilters = {},
) {
  const path = withQuery('/api/v1/streams/rooms/live', {category, sortBy, type})
  const data = unwrap(await client.get<unknown[] | {streams?: unknown[]} | null>(path))
  // The list comes bare or under `streams`; a null answer or a missing field ends as an empty
  // list.
  const rows = Array.isArray(data) ? data : data?.streams
  return readRows<LiveStreamRecord>(rows ?? [], ['id', 'broadcasterDid'])
}

/** How many watch it now. */
export async function getViewerCount(streamId: string, client = getMirvakApiClient()) {
  const path = `/api/v1/streams/${encodeURIComponent(streamId)}/viewers`
  const {count} = unwrap(await client.get<{count?: unknown}>(path)) ?? {}
  // Only a real number counts: a missing count gives 0, and so does one sent as text, such as
  // "12".
  return typeof count === 'number' ? count : 0
}
