import {having, need, number, or, rows, text} from '@/atproto/lexicon/read'
import {hasProp, isRecord} from '@/base/values'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {safePicture} from '@/lib/voz/people/picture'

export interface TableSeat {
  person?: {did: string; name?: string; avatar?: string} | null
  /** The person's line is up. */
  connected?: boolean
  /** A player of the house. */
  house?: boolean
}

/** A table that the backend runs. */
export interface TableRecord {
  code: string
  name?: string
  /** "playing", "over", or anything else while it waits. */
  phase?: string
  rules?: Record<string, unknown>
  seats: TableSeat[]
  /** By seat: kept for somebody who has not sat down yet. */
  held?: (boolean | null)[]
  /** Who opened it, and starts it. */
  owner?: string
  /** Only who knows its code finds it. */
  private?: boolean
  /** In chips, of each person. */
  stake?: number
}

/** What a reply carries, whether it comes in the own envelope or bare. */
export function bare(reply: unknown): unknown {
  const isEnvelope = hasProp(reply, 'success') && hasProp(reply, 'data')
  return (isEnvelope ? reply.data : reply) ?? null
}

/** People choose their names and pictures themselves. A seat of which nothing is told is free. */
function readSeat(raw: unknown): TableSeat {
  const {person, ...seat}: TableSeat = isRecord(raw) ? raw : {}
  if (!isRecord(person) || typeof person.did !== 'string') return {...seat, person: null}
  const {name, avatar} = person
  return {
    ...seat,
    person: {...person, name: sanitizeDisplayName(name), avatar: safePicture(avatar)},
  }
}

export function readTable(raw: unknown): TableRecord[] {
  if (!isRecord(raw) || typeof raw.code !== 'string') return []
  const {code, name, seats} = raw
  const read = Array.isArray(seats) ? seats.map(readSeat) : []
  return [{...raw, code, name: sanitizeDisplayName(name), seats: read}]
}

/** All tables of the moment. A failure reaches the caller. */
export async function listTables(client = getMirvakApiClient()): Promise<TableRecord[]> {
  const body = bare(await client.get('/api/v1/mariass/tables'))
  const rows = Array.isArray(body) ? body : isRecord(body) ? body.tables : []
  return Array.isArray(rows) ? rows.flatMap(readTable) : []
}

type Client = Pick<ReturnType<typeof getMirvakApiClient>, 'get'>

/** Nothing tells "there is none" from "it could not be asked". */
async function readQuietly(
  pathOf: () => string,
  client: Client,
): Promise<Record<string, unknown> | null> {
  try {
    const body = bare(await client.get(`/api/v1/mariass/${pathOf()}`))
    return isRecord(body) ? body : null
  } catch {
    return null
  }
}

/** A failure reaches the caller. */
export async function askTable(
  code: string,
  client: Client = getMirvakApiClient(),
): Promise<TableRecord | null> {
  const body = bare(await client.get(`/api/v1/mariass/tables/${idInPath(code)}`))
  return readTable(isRecord(body) ? (body.table ?? body) : body)[0] ?? null
}

/** The table that is played in a live. */
export async function findLiveTable(
  streamId: string,
  client: Client = getMirvakApiClient(),
): Promise<TableRecord | null> {
  return readTable(await readQuietly(() => `live/${idInPath(streamId)}`, client))[0] ?? null
}

const readRanking = having({
  rows: need(rows(having({did: need(text), name: text, avatar: text, points: or(number, 0)}))),
})

/** For a page of the best; the app has none. */
export async function readLeaderboard(
  period: 'week' | 'month' | 'all',
  client: Client = getMirvakApiClient(),
) {
  return readRanking(await readQuietly(() => `leaderboard?period=${period}`, client)) ?? null
}

/** Nobody's own: it begins by itself. Not every service tells whose a table is, but a private one is somebody's. */
export const isQuickTable = ({owner, private: isPrivate}: TableRecord) => !owner && !isPrivate

/** Nobody sits there, and it is kept for nobody. */
export const isFreeSeat = ({seats, held}: TableRecord, seat: number) =>
  !seats[seat].person && !seats[seat].house && !held?.[seat]

/** Somebody can still sit down there. Who doesn't play for chips is led to no table with a stake. */
export const isOpenTable = (table: TableRecord, stakesOn: boolean) =>
  (stakesOn || !table.stake) &&
  table.phase !== 'playing' &&
  table.phase !== 'over' &&
  table.seats.some((_, seat) => isFreeSeat(table, seat))

export const takenSeats = (table: TableRecord) =>
  table.seats.filter((_, seat) => !isFreeSeat(table, seat)).length
