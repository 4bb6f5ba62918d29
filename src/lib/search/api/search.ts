import {getMirvakApiClient, withQuery} from '@/lib/api/mirvak/client'
import type {SoundRecord} from '@/lib/sounds/api/sounds'

export type SearchTab = 'top' | 'users' | 'sounds' | 'live' | 'hashtags'

export interface SearchUser {
  did: string
  handle: string
  /** May be empty. */
  displayName: string
}

export interface SearchStream {
  id: string
  roomId: string
  title: string
  broadcasterDid: string
  type: 'video' | 'audio'
}

export interface SearchHashtag {
  tag: string
  /** How many posts have it. */
  count: number
}

/** One page of what the own search found. Posts come as addresses. */
export interface FeedSearchPage {
  posts: {post: string}[]
  users: SearchUser[]
  contentMode: string
  liveStreams?: SearchStream[]
  /** The shows of the tab "live". */
  streams?: SearchStream[]
  /** With their `duration` in milliseconds. */
  sounds?: (SoundRecord & {duration?: number})[]
  hashtags?: SearchHashtag[]
  cursor?: string | null
}

interface Options {
  tab?: SearchTab
  cursor?: string
  limit?: number
}

/** Gives the whole reply, a refusal too. */
export const searchMirvak = (
  q: string,
  {tab, cursor, limit}: Options = {},
  client = getMirvakApiClient(),
) =>
  client.get<FeedSearchPage>(
    withQuery('/api/v1/feed/search', {q, tab, cursor, limit: limit || null}),
  )

/** What posts are to be like: a post, a text, or both. */
export interface Likeness {
  uri?: string
  text?: string
  /** "video" for nothing but videos. */
  kind?: string
}

const MOST_SIMILAR = 25
const SIMILAR_WITHIN_MS = 20_000

/** The addresses of posts like this, the closest first. */
export async function findSimilar({uri, text, kind}: Likeness, client = getMirvakApiClient()) {
  const wanted = {...(uri && {uri}), ...(text && {text}), ...(kind && {kind})}
  const {success, data, error} = await client.postLong<{uris?: string[]}>(
    '/api/v1/search/similar',
    {...wanted, limit: MOST_SIMILAR},
    SIMILAR_WITHIN_MS,
  )
  if (!success) throw new Error(error?.message || 'Similar posts could not be found')
  return (data?.uris ?? []).slice(0, MOST_SIMILAR)
}
