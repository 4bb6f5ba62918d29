import type {GameRoom} from '@/lib/games/api/rooms'
import {type LiveGame, type LiveStreamRecord, liveGameOf} from '@/lib/live/api/streaming/streams'
import {isOpenTable, type TableRecord} from '@/lib/mariass/api/tables'
import type {GameId} from './hub'

/** Something that can be joined at the moment. `key` is its own among all of them. */
export type OpenRoomEntry =
  | {key: string; kind: 'room'; room: GameRoom}
  | {key: string; kind: 'table'; table: TableRecord}
  | {key: string; kind: 'live'; live: LiveStreamRecord; game: LiveGame}

const PLACES = 8

/** Somebody can come in. One's own room stays: it is the way back. */
export const isOpenRoom = ({hostAway, people}: GameRoom, me: string | undefined) =>
  people.some(({did}) => did === me) || (!hostAway && people.length < PLACES)

export const roomEntries = (rooms: readonly GameRoom[] = [], me?: string): OpenRoomEntry[] =>
  rooms
    .filter(room => isOpenRoom(room, me))
    .map(room => ({key: `r:${room.code}`, kind: 'room', room}))

export const tableEntries = (
  stakesOn: boolean,
  tables: readonly TableRecord[] = [],
): OpenRoomEntry[] =>
  tables
    .filter(table => isOpenTable(table, stakesOn))
    .map(table => ({key: `t:${table.code}`, kind: 'table', table}))

/** The lives that play a game, those of people whom one follows first, each once. */
export function livesWith(
  game: LiveGame,
  followed: readonly LiveStreamRecord[] = [],
  all: readonly LiveStreamRecord[] = [],
): LiveStreamRecord[] {
  const taken = new Set<string>()
  return [...followed, ...all].filter(({id, battle}) => {
    const isNew = liveGameOf(battle) === game && !taken.has(id)
    if (isNew) taken.add(id)
    return isNew
  })
}

export const liveEntries = (
  game: LiveGame,
  followed?: readonly LiveStreamRecord[],
  all?: readonly LiveStreamRecord[],
): OpenRoomEntry[] =>
  livesWith(game, followed, all).map(live => ({key: `l:${live.id}`, kind: 'live', live, game}))

export const gameOfRoom = (entry: OpenRoomEntry): GameId =>
  entry.kind === 'room' ? 'sig' : entry.kind === 'table' ? 'mariass' : entry.game
