import type {DrellinRun} from '@/lib/drellin/run'
import type {DrellinMode, DrellinSettings} from '@/state/drellin/store'
import type {Callout} from './events'

/** Everything that is written over the picture. */
export interface DrellinHudState {
  /** There is a picture. */
  ready: boolean
  /** There will be none. */
  failed: boolean
  mode: DrellinMode
  day: string
  phase: DrellinRun['phase']
  /** Nothing has happened yet. */
  fresh: boolean
  paused: boolean
  score: number
  pot: number
  multiplier: number
  tier: number
  best: number
  pillars: number
  toGate: number
  gate: number
  reviveGate: number
  canRevive: boolean
  canRestart: boolean
  final: number
  lost: number
  isBest: boolean
  teach: boolean
  hasGhost: boolean
  settings: DrellinSettings
  callout: Callout | null
}

const TOLD = [
  'phase',
  'score',
  'pot',
  'multiplier',
  'pillars',
  'canRevive',
  'canRestart',
  'paused',
  'teach',
  'callout',
  'ready',
] as (keyof DrellinHudState)[]

/** The other fields change only together with one of these. */
export const hasChanged = (before: DrellinHudState, now: DrellinHudState) =>
  TOLD.some(field => before[field] !== now[field])
