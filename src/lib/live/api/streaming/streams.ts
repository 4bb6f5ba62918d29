import {
  anything,
  date,
  flag,
  having,
  id,
  need,
  number,
  or,
  orNone,
  row,
  some,
  text,
} from '@/atproto/lexicon/read'
import {hasProp, isRecord} from '@/base/values'
import {getMirvakApiClient, promised, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import {readRows} from '@/lib/api/mirvak/rows'

/** The games that can be played in a live. */
export const LIVE_GAMES = ['sig', 'mariass', 'ronda'] as const
export type LiveGame = (typeof LIVE_GAMES)[number]

export interface LiveStreamRecord {
  id: string
  roomId: string
  title: string
  broadcasterDid: string
  /** "live" while it runs, "ended" once it is over. */
  status: string
  type: 'video' | 'audio'
  visibility: string
  startedAt: string
  /** What the live plays or fights, see `liveGameOf`. */
  battle?: unknown
  /** "space" for a talk that goes on while one uses the app. */
  kind?: string
  chatEnabled?: boolean
  broadcasterHandle?: string
  broadcasterName?: string
  broadcasterAvatar?: string
  viewerCount?: number
}

const readLiveStreamRecord = row<LiveStreamRecord>({
  id: need(id),
  roomId: or(id, ''),
  title: or(text, ''),
  broadcasterDid: need(text),
  status: or(text, ''),
  type: or(text, 'video'),
  visibility: or(text, ''),
  startedAt: or(date, ''),
  battle: anything,
  kind: text,
  chatEnabled: flag,
  broadcasterHandle: text,
  broadcasterName: text,
  broadcasterAvatar: text,
  viewerCount: number,
})

export interface Room {
  id: string
}

export const readRoom = row<Room>({id: need(id)})

export interface StreamWithRoom {
  stream?: LiveStreamRecord
  room?: Room
}

const readStreamWithRoom = row<StreamWithRoom>({
  stream: readLiveStreamRecord,
  room: readRoom,
})

export interface ActiveStream extends StreamWithRoom {
  active: boolean
}

const readActiveStream = row<ActiveStream>({
  ...readStreamWithRoom.fields,
  active: or(flag, false),
})

export interface LiveStreamFilters {
  category?: string
  sortBy?: string
  type?: LiveStreamRecord['type']
}

export interface NewStream {
  title: string
  visibility: 'public'
  type: LiveStreamRecord['type']
  kind?: 'space'
  requestKey?: string
}

export interface StreamChange {
  title?: string
  battle?: {kind: string} | null
  chatEnabled?: boolean
}

const STREAMS = '/api/v1/streams'

/** Ids come from links and chats, too. */
export const streamPath = (streamId: string, rest = '') => `${STREAMS}/${idInPath(streamId)}${rest}`

/** The card or board game that a stream's `battle` names. */
export function liveGameOf(battle: unknown): LiveGame | undefined {
  const kind = isRecord(battle) ? battle.kind : battle
  return LIVE_GAMES.find(game => game === kind)
}

/** The list itself, or under its name. */
export function listOf(data: unknown, name: string): unknown[] {
  if (Array.isArray(data)) return data
  const inside = isRecord(data) ? data[name] : undefined
  return Array.isArray(inside) ? inside : []
}

const readStreams = (data: unknown) => readRows(listOf(data, 'streams'), readLiveStreamRecord)

export async function getLiveStreams(
  client = getMirvakApiClient(),
  {category, sortBy, type}: LiveStreamFilters = {},
) {
  const path = withQuery(`${STREAMS}/rooms/live`, {category, sortBy, type})
  return readStreams(unwrap(await client.get(path)))
}

/** Of those whom one follows. */
export const getFollowingLive = async (client = getMirvakApiClient()) =>
  readStreams(unwrap(await client.get(`${STREAMS}/following/live`)))

export const getMyStreams = async (status: string, client = getMirvakApiClient()) =>
  readStreams(unwrap(await client.get(withQuery(`${STREAMS}/mine`, {status}))))

/** What one has on air now. */
export const getActiveStream = async (client = getMirvakApiClient()): Promise<ActiveStream> =>
  unwrap(await client.get(`${STREAMS}/active`), orNone(readActiveStream)) ?? {active: false}

/** The record with its room, also where the backend gives the record alone. */
export async function getStream(streamId: string, client = getMirvakApiClient()) {
  const data = unwrap(await client.get(streamPath(streamId)))
  const isWhole = hasProp(data, 'stream')
  const told = promised(readStreamWithRoom)(isWhole ? data : {stream: data})
  const roomId = told.room?.id ?? told.stream?.roomId
  return {stream: told.stream, room: roomId ? {id: roomId} : undefined}
}

export async function createStream(input: NewStream, client = getMirvakApiClient()) {
  const readCreated = having({stream: need(readLiveStreamRecord), room: need(readRoom)})
  return unwrap(await client.post(STREAMS, input), readCreated)
}

export const updateStream = async (
  streamId: string,
  input: StreamChange,
  client = getMirvakApiClient(),
) => unwrap(await client.patch(streamPath(streamId), input))

const act =
  (what: string) =>
  async (streamId: string, client = getMirvakApiClient()) =>
    unwrap(await client.post(streamPath(streamId, `/${what}`), {}))

/** A turn was done, however much of the record the answer tells. */
const turn = (what: string) => {
  const ask = act(what)
  return async (streamId: string, client = getMirvakApiClient()) => {
    const data = await ask(streamId, client)
    return some(readLiveStreamRecord)(isRecord(data) ? (data.stream ?? data) : data)
  }
}

export const startStream = turn('start')
export const stopStream = turn('stop')
export const joinStream = act('join')
export const leaveStream = act('leave')
export const sendHeartbeat = act('heartbeat')

export const deleteStream = async (streamId: string, client = getMirvakApiClient()) =>
  unwrap(await client.delete(streamPath(streamId)))

/** How many watch it now. */
export async function getViewerCount(streamId: string, client = getMirvakApiClient()) {
  const reply = await client.get(streamPath(streamId, '/viewers'))
  return unwrap(reply, having({count: or(number, 0)})).count
}
