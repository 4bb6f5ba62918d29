import {isRecord} from '@/base/values'
import {readCounts} from '@/lib/games/stored'
import type {Players} from '@/lib/ronda/seats'
import {useStorage} from '@/storage'
import {modeOf, type RondaMode} from './settings'
import {rondaStore} from './store'

const FRESH = {
  /** Local matches finished or given up. */
  matches: 0,
  wins: 0,
  losses: 0,
  /** Wins in a row: now, and the most ever. */
  streak: 0,
  bestStreak: 0,
  /** Experience points. */
  xp: 0,
  /** Hands played to the count. */
  hands: 0,
  /** The person's catches of a card just laid, by level: caught, stolen back, stolen once more. */
  darbas: 0,
  bkhamsas: 0,
  bachras: 0,
  /** Tables that the person cleared. */
  missas: 0,
  /** Batches in which the person's call brought points. */
  rondas: 0,
  tringas: 0,
}

type Tally = {wins: number; losses: number}

/** The results of the person who plays on this phone. */
export type RondaRecord = typeof FRESH & {byMode: Record<RondaMode, Tally>}

const RECORD = ['record']

function readRecord(raw: unknown): RondaRecord {
  const stored = isRecord(raw) ? raw : {}
  const modes = isRecord(stored.byMode) ? stored.byMode : {}
  const tally = (mode: RondaMode) => readCounts(modes[mode], {wins: 0, losses: 0})
  const byMode = {duel: tally('duel'), three: tally('three'), teams: tally('teams')}
  return {...readCounts(stored, FRESH), byMode}
}

export const updateRecord = (change: (record: RondaRecord) => RondaRecord) =>
  rondaStore.set(RECORD, change(readRecord(rondaStore.get(RECORD))))

export function useRecord(): RondaRecord {
  const [stored] = useStorage(rondaStore, RECORD)
  return readRecord(stored)
}

/** Counts a finished match. */
export const recordMatchEnd = (players: Players, won: boolean) =>
  updateRecord(old => {
    const record = countOutcome(old, players, won)
    const bestStreak = Math.max(old.bestStreak, record.streak)
    return {...record, bestStreak, xp: old.xp + (won ? 60 : 20)}
  })

/** Counts a match that was left unfinished: a loss that teaches nothing. */
export const recordAbandoned = (players: Players) =>
  updateRecord(old => countOutcome(old, players, false))

function countOutcome(old: RondaRecord, players: Players, won: boolean): RondaRecord {
  const mode = modeOf(players)
  const add = ({wins, losses}: Tally) =>
    won ? {wins: wins + 1, losses} : {wins, losses: losses + 1}
  return {
    ...old,
    ...add(old),
    matches: old.matches + 1,
    streak: won ? old.streak + 1 : 0,
    byMode: {...old.byMode, [mode]: add(old.byMode[mode])},
  }
}
