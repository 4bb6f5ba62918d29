import {isRecord} from '@/base/values'
import {isRecording, packRecording, unpackRecording} from '@/lib/drellin/ghost'
import type {Recording, RunResult} from '@/lib/drellin/run'
import {whole} from '@/lib/games/stored'
import {Storage} from '@/storage'

/** What the game remembers on this phone, whoever is signed in. */

export type DrellinMode = 'daily' | 'practice'

export interface DrellinSettings {
  sound: boolean
  haptics: boolean
  mode: DrellinMode
  ghost: boolean
}

const SETTINGS: DrellinSettings = {sound: true, haptics: true, mode: 'daily', ghost: true}
const STATS = {runs: 0, pillars: 0, peakMultiplier: 1, bestStreak: 0}
const DAYS_KEPT = 14

let opened: Storage | undefined

function store() {
  opened ??= new Storage({id: 'mirvak_games_drellin'})
  return opened
}

/** The game goes on with what it knows when the store can't be read or written. */
function read(key: string): unknown {
  try {
    return store().get([key])
  } catch {
    return
  }
}

function write(key: string, value: unknown) {
  try {
    store().set([key], value)
  } catch {}
}

const readRecord = (key: string) => {
  const stored = read(key)
  return isRecord(stored) ? stored : {}
}

export const getSettings = (): DrellinSettings => ({...SETTINGS, ...readRecord('settings')})

export function setSettings(patch: Partial<DrellinSettings>): DrellinSettings {
  const settings = {...getSettings(), ...patch}
  write('settings', settings)
  return settings
}

export const getStats = (): typeof STATS => ({...STATS, ...readRecord('stats')})

const count = (value: unknown) => whole(value, 0, Number.MAX_SAFE_INTEGER)

export const bestFor = (mode: DrellinMode, day: string): number =>
  count(mode === 'practice' ? read('bestPractice') : readRecord('bestDaily')[day])

export const wasTaught = () => read('taught') === true
export const markTaught = () => write('taught', true)

/** The best run of a day, to fly along. */
export function ghostFor(day: string): Recording | null {
  const {day: of, packed} = readRecord('ghost')
  if (of !== day || typeof packed !== 'string') return null
  const recording = unpackRecording(packed)
  return isRecording(recording) ? recording : null
}

interface Played {
  mode: DrellinMode
  day: string
  result: RunResult
  recording: Recording
}

/** Counts a run. An equal score is no best. */
export function recordRun({mode, day, result, recording}: Played) {
  const stats = getStats()
  write('stats', {
    runs: stats.runs + 1,
    pillars: stats.pillars + result.pillars,
    peakMultiplier: Math.max(stats.peakMultiplier, result.peakMultiplier),
    bestStreak: Math.max(stats.bestStreak, result.bestStreak),
  })
  const previous = bestFor(mode, day)
  const isBest = result.score > previous
  if (isBest && mode === 'practice') write('bestPractice', result.score)
  else if (isBest) {
    const days = Object.entries({...readRecord('bestDaily'), [day]: result.score})
    const last = days.toSorted(([a], [b]) => (a < b ? -1 : 1)).slice(-DAYS_KEPT)
    write('bestDaily', Object.fromEntries(last))
    write('ghost', {day, packed: packRecording(recording)})
  }
  return {isBest, previous}
}

/** A run that goes on was counted too early. Its best stands: the player has been told of it. */
export function takeBackRun({pillars}: RunResult) {
  const stats = getStats()
  write('stats', {...stats, runs: stats.runs - 1, pillars: stats.pillars - pillars})
}
