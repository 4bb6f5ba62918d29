import {type ApiEnvelope, getMirvakApiClient, withQuery} from '@/lib/api/mirvak/client'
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

export interface LeaderboardReply {
  rows: LeaderboardRow[]
  /** One's own place, also when it is none of the rows. */
  me?: {rank: number; score: number} | null
}

export const getLeaderboard = (
  board: string,
  limit = 50,
  client = getMirvakApiClient(),
): Promise<ApiEnvelope<LeaderboardReply>> =>
  client.get(withQuery(`${GAMES}/leaderboard`, {board, limit}))

/** Somebody's games profile. */
export interface Player extends Partial<GamerReport> {
  did: string
  handle?: string
  displayName?: string
  avatar?: string
  avatarUrl?: string
  bio?: string
}

export const getPlayer = (did: string, client = getMirvakApiClient()) =>
  client.get<Player | undefined>(`${GAMES}/players/${encodeURIComponent(did)}`)
