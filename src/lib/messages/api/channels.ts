/*
 * Reads and changes broadcast channels, their messages and the reader's membership through the
 * backend's creator routes. What the get functions fetch passes through unwrap with a row reader
 * built here, which gives it the shape of the matching interface. Creating, updating and sending
 * return what unwrap gives without a reader, and the remaining calls return nothing. The client is
 * the last parameter throughout, so a caller can put another in place of the default.
 */
import {date, flag, id, list, need, number, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {CREATOR, listPath} from '@/lib/api/mirvak/creator/request'
import {idInPath} from '@/lib/api/mirvak/request'

/** A creator's messages to everybody who joined. */
export interface BroadcastChannelRecord {
  id: string
  name: string
  description?: string | null
  member_count: number
  /** Those who have not joined learn of neither messages nor their number. */
  message_count?: number
  last_message_at?: string | null
}

/**
 * A missing name becomes an empty text and a missing member count 0. The message count gets no
 * such fallback, because its absence has a meaning of its own and must not look like zero.
 */
const readBroadcastChannelRecord = row<BroadcastChannelRecord>({
  id: need(id),
  name: or(text, ''),
  description: text,
  member_count: or(number, 0),
  message_count: number,
  last_message_at: date,
})

/** One channel, with what the reader is in it. */
export interface OpenChannel extends BroadcastChannelRecord {
  is_owner?: boolean
  is_member?: boolean
  muted?: boolean
}

/**
 * Builds on the fields of the plain channel's reader, so a field added there is read here as well.
 */
const readOpenChannel = row<OpenChannel>({
  ...readBroadcastChannelRecord.fields,
  is_owner: flag,
  is_member: flag,
  muted: flag,
})

export interface BroadcastMessageRecord {
  id: string
  text: string
  created_at: string
  read_count: number
}

/**
 * The id and the date have no fallback, unlike the text and the count of readers.
 */
const readBroadcastMessageRecord = row<BroadcastMessageRecord>({
  id: need(id),
  text: or(text, ''),
  created_at: need(date),
  read_count: or(number, 0),
})

/**
 * Both fields may be absent, so a caller has to allow for a page without messages or without a
 * cursor.
 */
interface BroadcastMessages {
  messages?: BroadcastMessageRecord[]
  cursor?: string
}

const readBroadcastMessages = row<BroadcastMessages>({
  messages: list(readBroadcastMessageRecord),
  cursor: text,
})

export interface BroadcastChannels {
  channels?: BroadcastChannelRecord[]
}

const readBroadcastChannels = row<BroadcastChannels>({
  channels: list(readBroadcastChannelRecord),
})

const PATH = `${CREATOR}/broadcast/channels`
/**
 * Joining, leaving, muting and sending add their last step to this path.
 */
const place = (id: string) => `${PATH}/${idInPath(id)}`

/** The channels that somebody writes in, or those that they have joined. */
export async function getBroadcastChannels(
  list: 'my' | 'subscribed',
  client = getMirvakApiClient(),
) {
  // Here list is the parameter, which hides the imported reader of the same name.
  return unwrap(await client.get(listPath('broadcast/channels', {list})), readBroadcastChannels)
}

export async function getBroadcastChannel(channelId: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(place(channelId)), readOpenChannel)
}

/** The newest come first. */
export async function getBroadcastMessages(
  channelId: string,
  {cursor, limit}: {cursor?: string; limit?: number} = {},
  client = getMirvakApiClient(),
) {
  // The cursor of one answer goes back in here to ask for the page after it. The path starts
  // without CREATOR, as in the other call of listPath, so place does not fit here.
  const path = listPath(`broadcast/channels/${idInPath(channelId)}/messages`, {limit, cursor})
  return unwrap(await client.get(path), readBroadcastMessages)
}

interface ChannelInput {
  name: string
  description: string
}

export async function createBroadcastChannel(
  input: ChannelInput & {requestKey?: string},
  client = getMirvakApiClient(),
) {
  // The requestKey, if there is one, travels in the body beside the name and the description.
  return unwrap(await client.post(PATH, input))
}

interface InChannel {
  channelId: string
}

/**
 * The id goes into the path and is kept out of the body, which carries only the changes that were
 * passed.
 */
export async function updateBroadcastChannel(
  {channelId, ...changes}: InChannel & Partial<ChannelInput>,
  client = getMirvakApiClient(),
) {
  return unwrap(await client.patch(place(channelId), changes))
}

export async function deleteBroadcastChannel(channelId: string, client = getMirvakApiClient()) {
  unwrap(await client.delete(place(channelId)))
}

export async function joinBroadcastChannel(channelId: string, client = getMirvakApiClient()) {
  unwrap(await client.post(`${place(channelId)}/join`))
}

export async function leaveBroadcastChannel(channelId: string, client = getMirvakApiClient()) {
  unwrap(await client.post(`${place(channelId)}/leave`))
}

/**
 * Sends the state that is wanted, not a switch to the opposite, so the same call mutes with true
 * and unmutes with false.
 */
export async function muteBroadcastChannel(
  {channelId, muted}: InChannel & {muted: boolean},
  client = getMirvakApiClient(),
) {
  unwrap(await client.post(`${place(channelId)}/mute`, {muted}))
}

/**
 * As with an update, the id is split off for the path; the text and the optional requestKey make
 * up the body.
 */
export async function sendBroadcastMessage(
  {channelId, ...message}: InChannel & {text: string; requestKey?: string},
  client = getMirvakApiClient(),
) {
  return unwrap(await client.post(`${place(channelId)}/messages`, message))
}

/**
 * Takes the id of a message, not of a channel: this route lies beside the channels, not under one
 * of them.
 */
export async function markBroadcastMessageRead(id: string, client = getMirvakApiClient()) {
  unwrap(await client.post(`${CREATOR}/broadcast/messages/${idInPath(id)}/read`))
}
