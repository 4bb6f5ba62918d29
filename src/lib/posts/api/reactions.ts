import {having, list, map, need, number, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, replyOf, withQuery} from '@/lib/api/mirvak/client'

interface EmojiReaction {
  count: number
  /** The DIDs of those who chose it. */
  users: string[]
}

const readEmojiReaction = row<EmojiReaction>({
  count: or(number, 0),
  users: or(list(text), []),
})

export type ReactionMap = Record<string, EmojiReaction>

export interface PostReactions {
  uri: string
  reactions: ReactionMap
  totalCount: number
}

const readPostReactions = row<PostReactions>({
  uri: need(text),
  reactions: or(map(readEmojiReaction), {}),
  totalCount: or(number, 0),
})

const PATH = '/api/v1/reactions'

export function getPostReactions(uri: string, client = getMirvakApiClient()) {
  return client.get(withQuery(PATH, {uri})).then(replyOf(readPostReactions))
}

/** At most 50 posts a call. */
export function getPostReactionsBulk(uris: string[], client = getMirvakApiClient()) {
  return client
    .post(`${PATH}/bulk`, {uris})
    .then(replyOf(having({reactions: or(map(map(readEmojiReaction)), {})})))
}

export function addPostReaction(uri: string, emoji: string, client = getMirvakApiClient()) {
  return client.post(PATH, {uri, emoji})
}

export function removePostReaction(uri: string, emoji: string, client = getMirvakApiClient()) {
  return client.delete(PATH, {uri, emoji})
}
