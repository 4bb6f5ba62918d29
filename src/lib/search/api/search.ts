import {atUri, having, id, list, need, number, or, orNone, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, replyOf, withQuery} from '@/lib/api/mirvak/client'
import {readSoundRecord, type SoundRecord} from '@/lib/sounds/api/sounds'

export type SearchTab = 'top' | 'users' | 'sounds' | 'live' | 'hashtags'

export interface SearchUser {
  did: string
  handle: string
  /** May be empty. */
  displayName: string
}

const readSearchUser = row<SearchUser>({
  did: need(text),
  handle: or(text, ''),
  displayName: or(text, ''),
})

export interface SearchStream {
  id: string
  roomId: string
  title: string
  broadcasterDid: string
  type: 'video' | 'audio'
}

const readSearchStream = row<SearchStream>({
  id: need(id),
  roomId: or(id, ''),
  title: or(text, ''),
  broadcasterDid: need(text),
  type: or(text, 'video'),
})

interface SearchHashtag {
  tag: string
  /** How many posts have it. */
  count: number
}

const readSearchHashtag = row<SearchHashtag>({tag: or(text, ''), count: or(number, 0)})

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

const readFeedSearchPage = row<FeedSearchPage>({
  posts: or(list(having({post: need(atUri)})), []),
  users: or(list(readSearchUser), []),
  contentMode: or(text, ''),
  liveStreams: list(readSearchStream),
  streams: list(readSearchStream),
  sounds: list(row({...readSoundRecord.fields, duration: number})),
  hashtags: list(readSearchHashtag),
  cursor: text,
})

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
  client
    .get(withQuery('/api/v1/feed/search', {q, tab, cursor, limit: limit || null}))
    .then(replyOf(orNone(readFeedSearchPage)))

/** What posts are to be like: a post, a text, or both. */
export interface Likeness {
  uri?: string
  text?: string
  /** "video" for nothing but videos. */
  kind?: string
}

const MOST_SIMILAR = 25
const SIMILAR_WITHIN_MS = 20_000

const readUris = having({uris: list(atUri)})

/** The addresses of posts like this, the closest first. */
export async function findSimilar({uri, text, kind}: Likeness, client = getMirvakApiClient()) {
  const wanted = {...(uri && {uri}), ...(text && {text}), ...(kind && {kind})}
  const {success, data, error} = await client
    .postLong('/api/v1/search/similar', {...wanted, limit: MOST_SIMILAR}, SIMILAR_WITHIN_MS)
    .then(replyOf(readUris))
  if (!success) throw new Error(error?.message || 'Similar posts could not be found')
  return (data?.uris ?? []).slice(0, MOST_SIMILAR)
}
