import {isRecord} from '@/base/values'
import {whole} from '@/lib/games/stored'
import {useStorage} from '@/storage'
import {vozStore} from './store'

/** The results of the matches played on this phone. */
export interface SigRecord {
  games: number
  wins: number
  kills: number
  /** The most wins in a row. */
  bestStreak: number
}

const RECORD = ['record']

function readRecord(raw: unknown): SigRecord & {streak: number} {
  const stored = isRecord(raw) ? raw : {}
  const count = (name: string) => whole(stored[name], 0, Number.MAX_SAFE_INTEGER)
  return {
    games: count('games'),
    wins: count('wins'),
    kills: count('kills'),
    bestStreak: count('bestStreak'),
    streak: count('streak'),
  }
}

/** Counts a finished match of the phone's player. */
export function countVozMatch({won, kills}: {won: boolean; kills: number}) {
  const old = readRecord(vozStore.get(RECORD))
  const streak = won ? old.streak + 1 : 0
  vozStore.set(RECORD, {
    games: old.games + 1,
    wins: old.wins + (won ? 1 : 0),
    kills: old.kills + kills,
    bestStreak: Math.max(old.bestStreak, streak),
    streak,
  })
}

export function useSigRecord(): SigRecord {
  const [stored] = useStorage(vozStore, RECORD)
  return readRecord(stored)
}
