/*
 * Fetches a player's card or one's own record and narrows the replies to values a page can use.
 * The card is rebuilt field by field, so one odd field spoils only itself, while a reply about
 * another DID gives no card at all. One's own record is passed on with only its DID checked. Both
 * fetchers turn certain statuses into an empty answer and throw everything else.
 */
import {asText, hasProp, isRecord} from '@/base/values'
import {getMirvakApiClient, MirvakApiError} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import {whole} from '@/lib/games/stored'
import {SIG_API_PATH} from '@/lib/voz/engine/protocol'

/** What somebody has won at the online tables, ever or in a month. */
export interface SigPlayerRecord {
  played: number
  won: number
  points: number
  matches: number
  wins: number
  rank: number | null
}

export interface SigPlayerStats {
  sigs: number
  donkeys: number
  kills: number
}

export interface SigCounts {
  friends: number
  followers: number
  following: number
}

export type SigPresence = 'online' | 'playing' | 'offline'

export interface SigPlayerCard {
  did: string
  name: string
  avatar: string
  /** The day on which they joined, "2026-01-14". */
  since: string | null
  /** The month of the monthly record, "2026-12". */
  month: string
  record: {all: SigPlayerRecord | null; month: SigPlayerRecord | null}
  stats: SigPlayerStats | null
  /** Against the reader. */
  vs: {played: number; won: number} | null
  /** Nothing where it isn't told. */
  follow?: {following: boolean; followedBy: boolean; rkey?: string}
  /** Only of those who follow each other. */
  status?: SigPresence
  counts?: SigCounts
}

export type SigCardAnswer = {kind: 'card'; card: SigPlayerCard} | {kind: 'none'}

export type SigPeriod = 'all' | 'month'

/** One's own record, as the service tells of it. */
type MySigRecord = {did: string; [field: string]: unknown}

interface Reader {
  get(path: string): Promise<unknown>
}

/**
 * Unwraps a reply that has both "success" and "data", whatever "success" says; any other reply is
 * taken as the content itself. Missing data becomes null.
 */
const bare = (reply: unknown) =>
  hasProp(reply, 'success') && hasProp(reply, 'data') ? (reply.data ?? null) : reply

const count = (value: unknown) => whole(value, 0, Number.MAX_SAFE_INTEGER)

/**
 * A day only has to begin the text, so a full timestamp passes and is cut to ten characters later.
 * A month must be the whole text. Both check the form, not the calendar.
 */
const DAY = /^\d{4}-\d{2}-\d{2}/
const MONTH = /^\d{4}-\d{2}$/
/**
 * No slash is allowed, so a key can't hold more than one part of a path.
 */
const RKEY = /^[A-Za-z0-9._:~-]{1,512}$/
const PRESENCE: readonly SigPresence[] = ['online', 'playing', 'offline']

/**
 * Keeps the numbers consistent with each other: no more won than played, no more wins than
 * matches. With 7 won of 5 played, won is 5. A rank must be a whole number from 1 up, or it is
 * null.
 */
export function readPlayerRecord(raw: unknown): SigPlayerRecord | null {
  if (!isRecord(raw)) return null
  const played = count(raw.played)
  const matches = count(raw.matches)
  const {rank} = raw
  return {
    played,
    won: Math.min(count(raw.won), played),
    points: count(raw.points),
    matches,
    wins: Math.min(count(raw.wins), matches),
    rank: typeof rank === 'number' && Number.isInteger(rank) && rank > 0 ? rank : null,
  }
}

const readPlayerStats = (raw: unknown): SigPlayerStats | null =>
  isRecord(raw)
    ? {sigs: count(raw.sigs), donkeys: count(raw.donkeys), kills: count(raw.kills)}
    : null

function readVs(raw: unknown) {
  if (!isRecord(raw)) return null
  const played = count(raw.played)
  return {played, won: Math.min(count(raw.won), played)}
}

export const readCounts = (raw: unknown): SigCounts | undefined =>
  isRecord(raw)
    ? {
        friends: count(raw.friends),
        followers: count(raw.followers),
        following: count(raw.following),
      }
    : undefined

export function readPlayerCard(reply: unknown, did: string): SigPlayerCard | null {
  const raw = bare(reply)
  // A card for anybody but the one asked for is refused, so a mixed-up reply can't show under the
  // wrong name.
  if (!isRecord(raw) || raw.did !== did) return null
  const record = isRecord(raw.record) ? raw.record : {}
  const follow = isRecord(raw.follow) ? raw.follow : {}
  // Only a real true counts; 1 or "true" reads as not following.
  const following = follow.following === true
  const followedBy = follow.followedBy === true
  const {rkey} = follow
  // The key is kept only while the reader follows them and it fits the pattern.
  const hasKey = following && typeof rkey === 'string' && RKEY.test(rkey)
  const since = asText(raw.since)
  const month = asText(raw.month)
  const counts = readCounts(raw.counts)
  // The spreads leave a key out altogether instead of setting it to undefined, so "not told" can
  // be seen by its absence. Status needs both follows to be true, and a word that isn't in
  // PRESENCE then reads as offline.
  return {
    did,
    name: asText(raw.name),
    avatar: asText(raw.avatar),
    since: DAY.test(since) ? since.slice(0, 10) : null,
    month: MONTH.test(month) ? month : '',
    record: {all: readPlayerRecord(record.all), month: readPlayerRecord(record.month)},
    stats: readPlayerStats(raw.stats),
    vs: readVs(raw.vs),
    ...(isRecord(raw.follow) && {follow: {following, followedBy, ...(hasKey && {rkey})}}),
    ...(following &&
      followedBy && {status: PRESENCE.find(word => word === raw.status) ?? 'offline'}),
    ...(counts && {counts}),
  }
}

/**
 * Errors of other classes never match, so the callers throw them on.
 */
const hasStatus = (error: unknown, ...statuses: number[]) =>
  error instanceof MirvakApiError && statuses.includes(error.status)

/** Somebody who is signed out, or has never played, has none. */
export async function readMySigStrict(
  period: SigPeriod = 'all',
  reader: Reader = getMirvakApiClient(),
): Promise<MySigRecord | null> {
  try {
    const raw = bare(await reader.get(`${SIG_API_PATH}/me?period=${period}`))
    // Beyond the DID the fields stay unknown, and whoever uses them has to check them first.
    return isRecord(raw) && typeof raw.did === 'string' ? (raw as MySigRecord) : null
  } catch (error) {
    // A 400 isn't in this list, though it is for a card: here it is thrown.
    if (hasStatus(error, 404, 401)) return null
    throw error
  }
}

/** The same where a page does without it. */
export const readMySig = (period: SigPeriod = 'all') => readMySigStrict(period).catch(() => null)

export async function readSigPlayerCard(
  did: string,
  reader: Reader = getMirvakApiClient(),
): Promise<SigCardAnswer> {
  try {
    const reply = await reader.get(`${SIG_API_PATH}/players/${idInPath(did)}`)
    const card = readPlayerCard(reply, did)
    // A reply that can't be read as this player's card ends the same way as a 404, so a page has
    // one case to handle.
    return card ? {kind: 'card', card} : {kind: 'none'}
  } catch (error) {
    if (hasStatus(error, 404, 401, 400)) return {kind: 'none'}
    throw error
  }
}
