/*
 * Calls the chat service for conversations, messages, reactions, presence and privacy settings.
 * Paths come from `chatPath`, requests go through a client that defaults to the shared one, and no
 * state is kept here. Where the answer matters, `replyOf` puts its body through a reader; calls
 * that only change something usually pass the envelope to `unwrap` and give nothing back. The two
 * lists of pages are put together by hand, since the service may tell of the next page in
 * different places.
 */
import {flag, having, id, list, map, need, or, row, text} from '@/atproto/lexicon/read'
import {type ApiEnvelope, getMirvakApiClient, replyOf, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {
  readChatMember,
  readChatPrivacy,
  readOwnConversation,
  readPresence,
  readWireEmbed,
  readWireMessage,
} from '@/lib/messages/api/types'
import {MirvakDebug} from '@/logger/debug'
import {chatPath} from './request'
import type {ChatMember, ChatPrivacy, MirvakConversation, WireEmbed, WireMessage} from './types'

/**
 * Both go into the query, where `chatPath` drops falsy values: a limit of 0 or an empty cursor
 * counts as not given.
 */
export interface Paging {
  cursor?: string
  limit?: number
}

/** A list whose next page, if any, begins at `cursor`. */
interface ChatPage<Row> {
  success: boolean
  data: Row[]
  cursor?: string
  hasMore?: boolean
}

/**
 * Takes the body either as a plain list or as an object with `convos` and `cursor`, and gives one
 * shape for both. A filter set to false is not sent: `{archived: false, limit: 20}` asks for
 * `list?limit=20`, just as if `archived` were absent.
 */
export async function listConversations(
  client = getMirvakApiClient(),
  {
    cursor,
    limit,
    status,
    archived,
    pinned,
  }: Paging & {status?: 'request' | 'accepted'; archived?: boolean; pinned?: boolean} = {},
): Promise<ChatPage<MirvakConversation>> {
  const path = chatPath(['convo', 'list'], {cursor, limit, status, archived, pinned})
  const reply = await client.get(path)
  const data = unwrap(reply)
  // Rows that cannot be read are left out, and a value that is no list becomes an empty one.
  const read = or(list(readOwnConversation), [])
  // A plain list has no room for a cursor, so the paging is taken from the envelope around it.
  if (Array.isArray(data)) {
    return {success: true, data: read(data) ?? [], cursor: reply.cursor, hasMore: reply.hasMore}
  }
  // The fallback makes the `!` hold: a body of null gives `{convos: []}`, hence an empty page
  // without a cursor.
  const {convos, cursor: next} = or(having({convos: read, cursor: text}), {convos: []})(data)!
  // This shape is not asked for a flag of its own, so the cursor decides: 'next' gives true, a
  // missing or empty one false.
  return {success: true, data: convos, cursor: next, hasMore: !!next}
}

/**
 * Being async matters: `chatPath` throws on an id such as `..`, and the caller gets that as a
 * rejected promise.
 */
export async function getConversation(id: string, client = getMirvakApiClient()) {
  return client.get(chatPath(['convo', id])).then(replyOf(readOwnConversation))
}

/** The own conversation that mirrors one of the network's chat; the service makes it if need be. */
export function getConversationFromRizazad(
  rizazadConvoId: string,
  participantDids: string[],
  client = getMirvakApiClient(),
) {
  // The trace gets only the first 30 characters of each DID.
  MirvakDebug.log('ROUTER', 'from-rizazad', {
    rizazadConvoId,
    count: participantDids.length,
    dids: participantDids.map(did => did.slice(0, 30)),
  })
  // The reader insists on the own conversation's `id`, while the mirrored id may be missing from
  // the answer.
  return client
    .post(chatPath(['convo', 'from-rizazad']), {
      rizazadConvoId,
      participantDids,
    })
    .then(replyOf(having({id: need(id), rizazadConvoId: id})))
}

/** For a phone that asks what is new; the app's own road is the socket. */
export const getConversationLog = (
  client = getMirvakApiClient(),
  {cursor, limit}: Paging = {},
): Promise<ApiEnvelope> => client.get(chatPath(['convo', 'log'], {cursor, limit}))

/**
 * Does not unwrap the reply: `success` is handed on as it came, and a body that is no list gives
 * an empty page. Callers therefore have to look at `success` to tell a failed answer from an empty
 * conversation.
 */
export async function getMessages(
  conversationId: string,
  client = getMirvakApiClient(),
  {cursor, limit}: Paging = {},
): Promise<ChatPage<WireMessage>> {
  const reply = (await client.get(
    chatPath(['messages', conversationId], {cursor, limit}),
  )) as ApiEnvelope<unknown> & {meta?: {cursor?: string; hasMore?: boolean}}
  // The envelope's own values win over those in `meta`. With `??`, a `hasMore` of false at the top
  // is kept even if `meta` says true; if both are silent it is false. Unreadable rows are left
  // out, so a page may be shorter than `limit` without being the last.
  const page = {
    success: reply.success,
    data: Array.isArray(reply.data) ? readRows(reply.data, readWireMessage) : [],
    cursor: reply.cursor ?? reply.meta?.cursor,
    hasMore: reply.hasMore ?? reply.meta?.hasMore ?? false,
  }
  // Counts and flags go to the trace, not the texts or the cursor itself.
  MirvakDebug.log('DB', 'messages', {
    conversationId,
    count: page.data.length,
    hasMore: page.hasMore,
    hasCursor: !!page.cursor,
  })
  return page
}

export interface FoundInConversation {
  results: WireMessage[]
  hasMore?: boolean
  cursor?: string
}

/**
 * `results` falls back to an empty list, so callers can walk through it unchecked; the paging
 * fields may be undefined.
 */
const readFoundInConversation = row<FoundInConversation>({
  results: or(list(readWireMessage), []),
  hasMore: flag,
  cursor: text,
})

export const searchMessagesInConversation = (
  conversationId: string,
  q: string,
  client = getMirvakApiClient(),
  {limit, cursor}: Paging = {},
) =>
  client
    .get(chatPath(['messages', conversationId, 'search'], {q, limit, cursor}))
    .then(replyOf(readFoundInConversation))

export interface FoundAnywhere {
  messages: WireMessage[]
  conversations?: MirvakConversation[]
  hasMore?: boolean
  cursor?: string
}

/**
 * Only `messages` has a fallback. `conversations` stays undefined when the answer brings none, so
 * callers must allow for that.
 */
const readFoundAnywhere = row<FoundAnywhere>({
  messages: or(list(readWireMessage), []),
  conversations: list(readOwnConversation),
  hasMore: flag,
  cursor: text,
})

/**
 * The conversation is a query value here, not a step of the path, which is why it can be left out
 * to search everywhere. `query` travels under the name `q`.
 */
export const searchAllMessages = (
  {query, limit, cursor, conversationId}: Paging & {query: string; conversationId?: string},
  client = getMirvakApiClient(),
) =>
  client
    .get(chatPath(['messages', 'search', 'all'], {q: query, limit, cursor, conversationId}))
    .then(replyOf(readFoundAnywhere))

interface NewMessage {
  text?: string
  embed?: WireEmbed | null
  replyToId?: string
  /** A forwarded message answers none. */
  forwardedFromId?: string
  /** The phone's own id for it: the service answers a known one with what it has stored. */
  clientId?: string
}

export function sendMessage(
  conversationId: string,
  {text, embed, replyToId, forwardedFromId, clientId}: NewMessage,
  client = getMirvakApiClient(),
) {
  // Empty text and a null embed become undefined. A reply is dropped as soon as `forwardedFromId`
  // is given: `{text: '', replyToId: '5', forwardedFromId: '9'}` leaves only the 9 with a value.
  return client
    .post(chatPath(['messages', conversationId]), {
      text: text || undefined,
      embed: embed ?? undefined,
      replyToId: forwardedFromId === undefined ? replyToId : undefined,
      forwardedFromId,
      clientId,
    })
    .then(replyOf(readWireMessage))
}

/**
 * The coordinates travel in the body, where a 0 survives; in the query of `chatPath` it would be
 * dropped.
 */
export const sendLocation = (
  conversationId: string,
  latitude: number,
  longitude: number,
  place: {name?: string; address?: string; caption?: string; clientId?: string} = {},
  client = getMirvakApiClient(),
) =>
  client
    .post(chatPath(['messages', conversationId, 'location']), {
      latitude,
      longitude,
      ...place,
    })
    .then(replyOf(readWireMessage))

/**
 * `id` is empty for a message of the network's chat; `requestKey` is one for each intent: see
 * `createKeyed`.
 */
export async function forwardMessage(
  targetId: string,
  message: {id: string; text?: string; embed?: WireEmbed | null; requestKey?: string},
  client = getMirvakApiClient(),
) {
  // The whole message goes out as the body, with `requestKey` among its fields; the path names the
  // conversation that receives it.
  unwrap(await client.post(chatPath(['messages', targetId, 'forward']), message))
}

export async function editMessage(
  conversationId: string,
  messageId: string,
  text: string,
  client = getMirvakApiClient(),
) {
  // The text goes as it is: unlike in `sendMessage`, an empty one is not turned into undefined.
  unwrap(await client.patch(chatPath(['messages', conversationId, messageId]), {text}))
}

export async function deleteMessage(
  conversationId: string,
  messageId: string,
  {forEveryone = false} = {},
  client = getMirvakApiClient(),
) {
  // False adds nothing to the path, so only a deletion for everyone carries a query,
  // `?forEveryone=true`.
  unwrap(await client.delete(chatPath(['messages', conversationId, messageId], {forEveryone})))
}

export async function addReaction(
  messageId: string,
  {emoji}: {emoji: string},
  client = getMirvakApiClient(),
) {
  unwrap(await client.post(chatPath(['reactions', messageId]), {emoji}))
}

export async function removeReaction(
  messageId: string,
  emoji: string,
  client = getMirvakApiClient(),
) {
  // The emoji is handed to `delete` as a second argument, apart from the path, which is the same
  // as for adding one.
  unwrap(await client.delete(chatPath(['reactions', messageId]), {emoji}))
}

/**
 * Shares its path with `markMessageRead`; the empty body is what sets the two apart. Both give
 * back the envelope without unwrapping it, so checking it is left to the caller.
 */
export const markConversationRead = (id: string, client = getMirvakApiClient()) =>
  client.post(chatPath(['convo', id, 'read']), {})

export const markMessageRead = (id: string, messageId: string, client = getMirvakApiClient()) =>
  client.post(chatPath(['convo', id, 'read']), {messageId})

export async function acceptConversation(id: string, client = getMirvakApiClient()) {
  unwrap(await client.post(chatPath(['convo', id, 'accept']), {}))
}

export async function leaveConversation(id: string, client = getMirvakApiClient()) {
  unwrap(await client.post(chatPath(['convo', id, 'leave']), {}))
}

/** For a message whose links to its files have run out. */
export const refreshMediaUrl = (messageId: string, client = getMirvakApiClient()) =>
  client
    .post(chatPath(['media', 'refresh', messageId]), {})
    .then(replyOf(having({embed: need(readWireEmbed)})))

/**
 * A POST although it only asks, so that the DIDs travel in the body and a long list does not
 * lengthen the address. Each entry of the answer may lack its status or its time.
 */
export const getPresenceStatus = (dids: string[], client = getMirvakApiClient()) =>
  client.post(chatPath(['presence']), {dids}).then(replyOf(map(readPresence)))

export const getPrivacySettings = (client = getMirvakApiClient()) =>
  client.get(chatPath(['privacy'])).then(replyOf(readChatPrivacy))

export async function updatePrivacySettings(change: ChatPrivacy, client = getMirvakApiClient()) {
  unwrap(await client.patch(chatPath(['privacy']), change))
}

/** Between two: the one that there is, or a new one. */
export const createConversation = ({members}: {members: string[]}, client = getMirvakApiClient()) =>
  client.post(chatPath(['convo']), {members}).then(replyOf(readOwnConversation))

interface NewGroup {
  members: string[]
  name: string
  description?: string
  /** One for each intent: see `createKeyed`. */
  requestKey?: string
}

/**
 * The name is trimmed and goes out even if nothing remains, while a blank description becomes
 * undefined: ' Family ' with '  ' gives 'Family' and no description.
 */
export const createGroupConversation = (
  {members, name, description, requestKey}: NewGroup,
  client = getMirvakApiClient(),
) =>
  client
    .post(chatPath(['convo', 'group']), {
      members,
      name: name.trim(),
      description: description?.trim() || undefined,
      requestKey,
    })
    .then(replyOf(readOwnConversation))

/**
 * An absent field and a false one differ: `isPinned: false` is sent, since the change goes in the
 * body and not through the query.
 */
export interface ConversationChange {
  isPinned?: boolean
  isArchived?: boolean
  isMuted?: boolean
  name?: string
  description?: string
}

export async function changeConversation(
  id: string,
  change: ConversationChange,
  client = getMirvakApiClient(),
) {
  // The body comes back without passing a reader, so its shape is unchecked and callers should not
  // rely on its fields.
  return unwrap(await client.patch(chatPath(['convo', id]), change))
}

export async function addMembers(id: string, members: string[], client = getMirvakApiClient()) {
  unwrap(await client.post(chatPath(['convo', id, 'members']), {members}))
}

export async function changeRole(
  id: string,
  did: string,
  role: NonNullable<ChatMember['role']>,
  client = getMirvakApiClient(),
) {
  // The DID is a step of the path here, whereas `addMembers` sends a list in the body.
  unwrap(await client.patch(chatPath(['convo', id, 'members', did]), {role}))
}

export async function removeMember(id: string, did: string, client = getMirvakApiClient()) {
  unwrap(await client.delete(chatPath(['convo', id, 'members', did])))
}

export async function removeGroupAvatar(id: string, client = getMirvakApiClient()) {
  unwrap(await client.delete(chatPath(['convo', id, 'avatar'])))
}

export async function reportConversation(
  id: string,
  report: {reportedDid: string; reason: string; details?: string; messageId?: string},
  client = getMirvakApiClient(),
) {
  unwrap(await client.post(chatPath(['convo', id, 'report']), report))
}

/**
 * The path starts with `conversations`, not with `convo` as elsewhere. An answer without `users`
 * gives an empty list.
 */
export const searchMirvakUsers = (q: string, limit: number, client = getMirvakApiClient()) =>
  client
    .get(chatPath(['conversations', 'users', 'search'], {q, limit}))
    .then(replyOf(having({users: or(list(readChatMember), [])})))
