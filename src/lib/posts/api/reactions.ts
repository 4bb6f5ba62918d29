import {getMirvakApiClient, withQuery} from '@/lib/api/mirvak/client'

export interface EmojiReaction {
  count: number
  /** The DIDs of those who chose it. */
  users: string[]
}

export type ReactionMap = Record<string, EmojiReaction>

export interface PostReactions {
  uri: string
  reactions: ReactionMap
  totalCount: number
}

const PATH = '/api/v1/reactions'

export function getPostReactions(uri: string, client = getMirvakApiClient()) {
  return client.get<PostReactions>(withQuery(PATH, {uri}))
}

/** At most 50 posts a call. */
export function getPostReactionsBulk(uris: string[], client = getMirvakApiClient()) {
  return client.post<{reactions: Record<string, ReactionMap>}>(`${PATH}/bulk`, {uris})
}

export function addPostReaction(uri: string, emoji: string, client = getMirvakApiClient()) {
  return client.post(PATH, {uri, emoji})
}

export function removePostReaction(uri: string, emoji: string, client = getMirvakApiClient()) {
  return client.delete(PATH, {uri, emoji})
}
