/*
 * Sends the phone's record to the backend and fetches the leaderboard and single profiles from it.
 * Both fetches pass the reply through a reader built here, so the types and the readers must
 * change together. The client comes last in each call and can be replaced by the caller.
 */
import {list, map, need, number, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, replyOf, withQuery} from '@/lib/api/mirvak/client'
import type {GamerStats} from '@/lib/games/levels'

const GAMES = '/api/v1/games'

/** What the phone tells of its player: the whole record each time. */
export interface GamerReport extends GamerStats {
  xp: number
  level: number
  streak: number
}

export const postGamerStats = (body: GamerReport, client = getMirvakApiClient()) =>
  client.post(`${GAMES}/stats`, body)

export interface LeaderboardRow {
  rank: number
  did: string
  displayName?: string
  avatar?: string
  score: number
}

const readLeaderboardRow = row<LeaderboardRow>({
  rank: need(number),
  did: need(text),
  displayName: text,
  avatar: text,
  score: or(number, 0),
})

interface LeaderboardReply {
  rows: LeaderboardRow[]
  /** One's own place, also when it is none of the rows. */
  me?: {rank: number; score: number} | null
}

/**
 * The fallbacks are an empty list for the rows and 0 for a score, while a rank has none.
 */
const readLeaderboardReply = row<LeaderboardReply>({
  rows: or(list(readLeaderboardRow), []),
  me: row({rank: need(number), score: or(number, 0)}),
})

export const getLeaderboard = (board: string, limit = 50, client = getMirvakApiClient()) =>
  client.get(withQuery(`${GAMES}/leaderboard`, {board, limit})).then(replyOf(readLeaderboardReply))

/** Somebody's games profile. */
export interface Player extends Partial<GamerReport> {
  did: string
  handle?: string
  displayName?: string
  avatar?: string
  avatarUrl?: string
  bio?: string
}

const readPlayer = row<Player>({
  plays: map(number),
  last: map(number),
  days: list(text),
  xp: number,
  level: number,
  streak: number,
  did: need(text),
  handle: text,
  displayName: text,
  avatar: text,
  avatarUrl: text,
  bio: text,
})

/**
 * The DID is escaped to stay one segment of the path: `did:plc:abc` is sent as `did%3Aplc%3Aabc`.
 */
export const getPlayer = (did: string, client = getMirvakApiClient()) =>
  client.get(`${GAMES}/players/${encodeURIComponent(did)}`).then(replyOf(readPlayer))
