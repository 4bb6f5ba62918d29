/*
 * Carries the chat of a live stream: its lines, reactions, the pinned comment and the moderation
 * lists. Paths come from streamPath, replies are unwrapped, and rows are then read into typed
 * shapes or filtered down to strings. Adding to a list and taking off it share one factory, so
 * both directions use the same path and body. Nothing is cached here; after a change, callers
 * fetch the lists again or update their own copy.
 */
import {
  date,
  flag,
  having,
  id,
  list,
  need,
  number,
  or,
  row,
  some,
  text,
} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import {readRows} from '@/lib/api/mirvak/rows'
import {listOf, streamPath} from './streams'

export interface LiveChatLine {
  id: string
  did: string
  kind: 'chat' | 'gift'
  text: string
  gift?: {name: string; emoji: string; quantity: number}
  createdAt: string
  /** What the phone that wrote it calls it. */
  clientId?: string
}

const readLiveChatLine = row<LiveChatLine>({
  id: need(id),
  did: need(text),
  kind: or(text, 'chat'),
  text: or(text, ''),
  gift: row({name: or(text, ''), emoji: or(text, ''), quantity: or(number, 1)}),
  createdAt: or(date, ''),
  clientId: id,
})

export interface PinnedComment {
  name: string
  text: string
}

const readPinnedComment = row<PinnedComment>({name: or(text, ''), text: or(text, '')})

interface LiveModeration {
  muted: string[]
  blocked: string[]
  chatEnabled: boolean
}

const readLiveModeration = row<LiveModeration>({
  muted: or(list(text), []),
  blocked: or(list(text), []),
  chatEnabled: or(flag, false),
})

/**
 * Takes the list under 'messages' out of the reply first, then reads its rows one by one with the
 * reader that sendChatMessage uses too.
 */
export const getChatMessages = async (streamId: string, client = getMirvakApiClient()) =>
  readRows(
    listOf(unwrap(await client.get(streamPath(streamId, '/chat'))), 'messages'),
    readLiveChatLine,
  )

/** A line was said, also where the answer doesn't repeat it. */
export const sendChatMessage = async (
  streamId: string,
  {message, clientId}: {message: string; clientId?: string},
  client = getMirvakApiClient(),
) => readLiveChatLine(unwrap(await client.post(streamPath(streamId, '/chat'), {message, clientId})))

/**
 * The message's id is a part of the path here, while pinComment sends it in the body.
 */
export const deleteChatMessage = async (
  streamId: string,
  messageId: string,
  client = getMirvakApiClient(),
) => unwrap(await client.delete(streamPath(streamId, `/chat/${idInPath(messageId)}`)))

export const sendReaction = async (
  streamId: string,
  emoji: string,
  client = getMirvakApiClient(),
) => unwrap(await client.post(streamPath(streamId, '/reactions'), {emoji}))

/**
 * Brings a missing reply, a missing field and a null down to null, so callers have one value to
 * test for "nothing pinned".
 */
const pinned = (data: {pinned?: PinnedComment | null} | undefined) => data?.pinned ?? null

export const getPinnedComment = async (streamId: string, client = getMirvakApiClient()) =>
  pinned(
    unwrap(await client.get(streamPath(streamId, '/pinned')), having({pinned: readPinnedComment})),
  )

/**
 * Puts the message's id and reads the answer as getPinnedComment does, so the result can replace
 * what that one gave.
 */
export const pinComment = async (
  streamId: string,
  messageId: string,
  client = getMirvakApiClient(),
) =>
  pinned(
    unwrap(
      await client.put(streamPath(streamId, '/pinned'), {messageId}),
      having({pinned: readPinnedComment}),
    ),
  )

export const unpinComment = async (streamId: string, client = getMirvakApiClient()) =>
  unwrap(await client.delete(streamPath(streamId, '/pinned')))

export async function getModerationInfo(
  streamId: string,
  client = getMirvakApiClient(),
): Promise<LiveModeration> {
  const told = unwrap(
    await client.get(streamPath(streamId, '/moderation')),
    some(readLiveModeration),
  )
  // What the backend told is spread last and wins over the defaults. Where it told nothing at all,
  // the spread adds nothing: both lists are empty and the chat counts as open.
  return {muted: [], blocked: [], chatEnabled: true, ...told}
}

/**
 * Keeps the strings of a list and drops the rest without an error: ['a', 3, null] becomes ['a'].
 */
const texts = (data: unknown, name: string) =>
  listOf(data, name).filter((one): one is string => typeof one === 'string')

export const getBlockedKeywords = async (streamId: string, client = getMirvakApiClient()) =>
  texts(unwrap(await client.get(streamPath(streamId, '/keywords'))), 'keywords')

export const getModerators = async (streamId: string, client = getMirvakApiClient()) =>
  texts(unwrap(await client.get(streamPath(streamId, '/moderators'))), 'moderators')

/** Puts somebody, or a word, on one of the lists of a stream, or takes it off. */
const listed =
  (list: string, field: 'did' | 'keyword', method: 'post' | 'delete') =>
  async (streamId: string, value: string, client = getMirvakApiClient()) =>
    unwrap(await client[method](streamPath(streamId, `/${list}`), {[field]: value}))

/**
 * The first argument is the end of the path, the second the field of the body: this one posts
 * {did: value} to '/muted'. A pair that adds and removes must agree in both and differ in the
 * method alone.
 */
export const muteViewer = listed('muted', 'did', 'post')
export const unmuteViewer = listed('muted', 'did', 'delete')
export const blockViewer = listed('blocked', 'did', 'post')
export const unblockViewer = listed('blocked', 'did', 'delete')
export const addModerator = listed('moderators', 'did', 'post')
export const removeModerator = listed('moderators', 'did', 'delete')
/**
 * Keywords go into the body under 'keyword', also when they are removed, so a word with a slash or
 * a space never becomes a part of the path.
 */
export const addBlockedKeyword = listed('keywords', 'keyword', 'post')
export const removeBlockedKeyword = listed('keywords', 'keyword', 'delete')
