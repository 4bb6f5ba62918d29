import {list, or} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {
  getMirvakApiClient,
  MirvakApiError,
  replyOf,
  unwrap,
  withQuery,
} from '@/lib/api/mirvak/client'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {gamesSocketUrl} from './socket-url'

/** Somebody in a room. */
export interface RoomPerson {
  did: string
  name?: string
  avatar?: string
  /** Their line is down at the moment. */
  away?: boolean
  /** The side that the host gave them. */
  team?: 0 | 1 | null
}

/** A game that one person hosts, and that others join by its code. */
export interface GameRoom {
  code: string
  /** The version of its protocol. */
  v?: number
  host: string
  hostAway?: boolean
  people: RoomPerson[]
}

/** The version that this client speaks. */
export const ROOM_CLIENT_PROTOCOL = 2
const KICK_PROTOCOL = 3

/** Why a room is over for somebody. */
export const ROOM_ENDS = [
  'auth',
  'gone',
  'closed',
  'timeout',
  'elsewhere',
  'full',
  'game',
  'limit',
  'busy',
  'kicked',
] as const
export type RoomEnd = (typeof ROOM_ENDS)[number]

/** A room as the backend tells of it. People choose their names themselves. */
export function readRoom(raw: unknown): GameRoom | undefined {
  if (!isRecord(raw) || typeof raw.code !== 'string' || typeof raw.host !== 'string') return
  const people = Array.isArray(raw.people) ? raw.people : []
  return {
    ...raw,
    code: raw.code,
    host: raw.host,
    people: people
      .filter((one): one is RoomPerson => isRecord(one) && typeof one.did === 'string')
      .map(one => ({...one, name: sanitizeDisplayName(one.name)})),
  }
}

export const getGameRooms = (game: string, client = getMirvakApiClient()) =>
  client.get(withQuery('/api/v1/games/rooms', {game})).then(replyOf(or(list(readRoom), [])))

export const roomProtocol = ({v}: Pick<GameRoom, 'v'>) => (typeof v === 'number' ? v : 1)

export const roomCanKick = (room: Pick<GameRoom, 'v'>) => roomProtocol(room) >= KICK_PROTOCOL

/** Whose face stands for a room: the host's, else that of whoever is there. An empty room has none. */
export const faceOfRoom = ({host, people}: GameRoom): RoomPerson | undefined =>
  people.find(({did}) => did === host) ?? people[0]

/** The address of the line to a room. */
export const socketUrl = (token: string, base?: string, mayBePlain?: boolean) =>
  gamesSocketUrl('/api/v1/games/ws', token, base, mayBePlain)

/** Whether the backend still takes the user for who they are. Only a clear no counts. */
export async function signInHolds(client = getMirvakApiClient()): Promise<boolean> {
  try {
    unwrap(await getGameRooms('sig', client))
    return true
  } catch (error) {
    return !(error instanceof MirvakApiError && error.status === 401)
  }
}

/** Changes exactly when somebody comes, goes, falls out of the line or comes back to it. */
export const presenceOf = ({hostAway, people}: Pick<GameRoom, 'hostAway' | 'people'>) =>
  (hostAway ? '~' : '') + people.map(({did, away}) => (away ? `~${did}` : did)).join()
