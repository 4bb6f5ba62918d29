import {list, map, number, or, row, text} from '@/atproto/lexicon/read'
import {localDateKey} from '@/lib/days'
import type {GameId} from './hub'

/** What somebody played, on all days of which this phone knows. */
export interface GamerStats {
  /** By game. */
  plays: Partial<Record<string, number>>
  /** When each game was last played, in milliseconds since the epoch. */
  last: Partial<Record<string, number>>
  /** The days with a play, as "2026-12-24", oldest first. */
  days: string[]
}

export const readGamerStats = row<GamerStats>({
  plays: or(map(number), {}),
  last: or(map(number), {}),
  days: or(list(text), []),
})

export const NO_STATS: GamerStats = {plays: {}, last: {}, days: []}

const DAYS_KEPT = 60
const PLAY_XP = 100
const DAY_XP = 50
const FIRST_LEVEL_XP = 200
const LEVEL_STEP_XP = 100

/** The stats after one more play of a game. */
export function withPlay(stats: GamerStats, game: GameId | string, now: Date): GamerStats {
  const today = localDateKey(now)
  return {
    plays: {...stats.plays, [game]: (stats.plays[game] ?? 0) + 1},
    last: {...stats.last, [game]: now.getTime()},
    days: stats.days.includes(today) ? stats.days : [...stats.days, today].slice(-DAYS_KEPT),
  }
}

export const totalPlays = ({plays}: GamerStats) =>
  Object.values(plays).reduce<number>((sum, count) => sum + (count ?? 0), 0)

/** Days in a row with a play, until today or yesterday. */
export function streak({days}: GamerStats, now = new Date()): number {
  const played = new Set(days)
  // At noon no change of the clocks moves a day.
  const day = new Date(now.getFullYear(), now.getMonth(), now.getDate(), 12)
  const back = () => day.setDate(day.getDate() - 1)
  if (!played.has(localDateKey(day))) back()
  let count = 0
  for (; played.has(localDateKey(day)); back()) count++
  return count
}

export const xpOf = (stats: GamerStats, now = new Date()) =>
  PLAY_XP * totalPlays(stats) + DAY_XP * streak(stats, now)

export interface Level {
  level: number
  /** Points within the level. */
  xp: number
  /** How many it takes. */
  need: number
}

export const levelOf = (stats: GamerStats, now = new Date()): Level => levelAt(xpOf(stats, now))

/** Each level takes a little more than the one before. */
export function levelAt(points: number): Level {
  let xp = points
  let level = 1
  let need = FIRST_LEVEL_XP
  while (xp >= need) {
    xp -= need
    level++
    need += LEVEL_STEP_XP
  }
  return {level, xp, need}
}
