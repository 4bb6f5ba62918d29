import {isRecord} from '@/base/values'
import {Storage} from '@/storage'

/** The matches that this phone runs or follows in rooms, and what it asked of them. */
const store = new Storage({id: 'mirvak_game_rooms'})

const MATCHES = 'matches'
const ASKS = 'asks'
const LIFE_MS = 21_600_000

interface Entry {
  data: unknown
  savedAt: number
}

const isLive = (entry: unknown, now: number): entry is Entry =>
  isRecord(entry) && typeof entry.savedAt === 'number' && now - entry.savedAt < LIFE_MS

function read(name: string): Record<string, Entry> {
  const all = store.get([name])
  const now = Date.now()
  const entries = isRecord(all) ? Object.entries(all) : []
  return Object.fromEntries(
    entries.filter((entry): entry is [string, Entry] => isLive(entry[1], now)),
  )
}

function write(name: string, key: string, data: unknown) {
  const {[key]: _, ...others} = read(name)
  store.set([name], data === null ? others : {...others, [key]: {data, savedAt: Date.now()}})
}

/** Keeps the match of a room, or with null forgets it. */
export const keepRoomMatch = (code: string, data: unknown) => write(MATCHES, code, data ?? null)

export const roomMatch = (code: string): unknown => read(MATCHES)[code]?.data ?? null

/** Newest first. For a list of them; the app's own road is `roomMatch`. */
export const keptRoomMatches = () =>
  Object.entries(read(MATCHES))
    .map(([code, {savedAt}]) => ({code, savedAt}))
    .sort((one, other) => other.savedAt - one.savedAt)

export const askedRoom = (key: string | number): unknown => read(ASKS)[String(key)]?.data ?? null

export const noteAskedRoom = (key: string | number, data: unknown) =>
  write(ASKS, String(key), data ?? null)
