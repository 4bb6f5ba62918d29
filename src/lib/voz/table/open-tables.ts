import {isRecord} from '@/base/values'
import {readPerson} from './invites'
import {cleanTableName} from './names'
import type {SigPerson} from './record'

export const OPEN_TABLES_POLL_MS = 15_000
/** While a quick table waits for the house to fill it. */
export const OPEN_TABLES_QUICK_POLL_MS = 5000
/** So long before the house sits down, a table is no longer shown: nobody taps a seat that is about to go. */
export const OPEN_FILL_MARGIN_MS = 3000
export const OPEN_TABLES_MAX = 8

/** A table of others that the player can join, or watch. Lists have one entry a seat. */
export interface SigOpenTable {
  code: string
  quick: boolean
  /** Who stands for the table. */
  face: SigPerson | null
  friendFace: boolean
  /** A friend sits there, or stands for it. */
  friend: boolean
  /** The name that it was given, or "". */
  named: string
  preset: string | undefined
  holes: number
  sides: [number, number]
  taken: boolean[]
  seated: (SigPerson | null)[]
  friendSeats: boolean[]
  /** In a match that runs: the house player's place in the list of names. */
  house: (number | null)[]
  /** When the house takes the seats that are left. */
  fillAt: number | null
  full: boolean
  playing: boolean
  watchers: number | null
  watchFull: boolean
}

const count = (value: unknown) =>
  typeof value === 'number' && Number.isFinite(value) && value >= 0 ? value : null

function sidesOf(raw: unknown, seats: number): [number, number] {
  const [near, far] = Array.isArray(raw) ? raw.map(count) : []
  const half = Math.ceil(seats / 2)
  return [near ?? half, far ?? seats - half]
}

const holesOf = ({preset, holes}: {preset?: unknown; holes?: unknown}) =>
  preset === 'adrar' ? 10 : (count(holes) ?? 12)

/** The player's own tables are not offered to them, and neither is one without people. */
function readTable(raw: unknown, me: string | null, friends: ReadonlySet<string>, at: number) {
  if (!isRecord(raw) || typeof raw.code !== 'string' || !raw.code) return null
  if (!Array.isArray(raw.seats)) return null
  const {code, owner, quick, preset, holes, playing, fillIn, watchers} = raw
  const seats = raw.seats.map(seat => (isRecord(seat) ? seat : {}))
  const seated = seats.map(({person}) => readPerson(person) ?? null)
  const people = seated.filter(person => person !== null)
  if (!people.length) return null
  if (me && (owner === me || people.some(({did}) => did === me))) return null

  const host = readPerson(raw.host)
  const face = people.find(({did}) => did === host?.did) ?? host ?? people[0]
  const taken = seated.map(person => person !== null)
  const friendSeats = seated.map(person => person !== null && friends.has(person.did))
  const friendFace = friends.has(face.did)
  const isFull = raw.full === true || playing === true || taken.every(Boolean)
  const name = quick ? '' : cleanTableName(raw.name)
  const ms = count(fillIn)
  const table: SigOpenTable = {
    code,
    quick: quick === true,
    face,
    friendFace,
    friend: raw.friend === true || friendFace || friendSeats.includes(true),
    named: name === cleanTableName(host?.name || face.name) ? '' : name,
    preset: typeof preset === 'string' ? preset : undefined,
    holes: holesOf({preset, holes}),
    sides: sidesOf(raw.sides, seats.length),
    taken,
    seated: seated.map(person => person && {...person}),
    friendSeats,
    house: seats.map(({houseName}, seat) => {
      if (playing !== true || seated[seat]) return null
      return Number.isInteger(houseName) ? (houseName as number) : seat
    }),
    fillAt: quick && !isFull && ms !== null ? at + ms : null,
    full: isFull,
    playing: playing === true,
    watchers: count(watchers),
    watchFull: raw.watchFull === true,
  }
  return table
}

const peopleAt = ({taken}: SigOpenTable) => taken.filter(Boolean).length

/** Friends first, then whoever is nearest to beginning. What is full stands last. */
export function openTablesOf(
  rows: readonly unknown[],
  me: string | null,
  friends: ReadonlySet<string> = new Set(),
  at = Date.now(),
): SigOpenTable[] {
  const tables = rows
    .flatMap(row => readTable(row, me, friends, at) ?? [])
    .sort(
      (one, other) => Number(other.friend) - Number(one.friend) || peopleAt(other) - peopleAt(one),
    )
  const part = (full: boolean) =>
    tables.filter(table => table.full === full).slice(0, OPEN_TABLES_MAX)
  return [...part(false), ...part(true)]
}

export const liveOpenTables = (tables: readonly SigOpenTable[], now: number) =>
  tables.filter(({fillAt}) => fillAt === null || fillAt - now >= OPEN_FILL_MARGIN_MS)

export const openTablesPace = (on: boolean, filling = false): number | false =>
  on && (filling ? OPEN_TABLES_QUICK_POLL_MS : OPEN_TABLES_POLL_MS)

const isFilling = (row: unknown) => isRecord(row) && !!row.quick && typeof row.fillIn === 'number'

export const hasFilling = (rows: readonly unknown[]) => rows.some(isFilling)

/** When the next of the tables leaves the list by itself, or null. */
export function nextFill(rows: readonly unknown[], at: number, now: number): number | null {
  const moments = rows
    .filter(isFilling)
    .map(row => at + (row as {fillIn: number}).fillIn - OPEN_FILL_MARGIN_MS)
    .filter(moment => moment >= now)
  return moments.length ? Math.min(...moments) : null
}
