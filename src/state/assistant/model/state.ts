import {createStore} from '@/base/store'
import {type InstalledModel, type ModelTier, readEngineRecord} from '../engine-record'
import type {ModelSpec} from './manifest'
import type {DeviceTier} from './tier'

export type ModelStatus =
  | 'web'
  | 'off'
  | 'unsupported'
  | 'needs-update'
  | 'absent'
  | 'waiting-wifi'
  | 'downloading'
  | 'paused'
  | 'verifying'
  | 'loading'
  | 'ready'
  | 'failed'

/** Where the model on the phone stands, and how the last answers went. */
export interface AiEngineState {
  status: ModelStatus
  tier: ModelTier | null
  /** What the phone is, once somebody wanted to know. */
  report: DeviceTier | null
  /** The model for this phone. */
  spec: ModelSpec | null
  installed: InstalledModel | null
  progress: {bytes: number; total: number} | null
  error: string | null
  wifiOnly: boolean
  /** An answer is being made on the phone. */
  busy: boolean
  /** The phone has grown slow: questions go to the cloud for a while. */
  hot: boolean
  loaded: boolean
  gpu?: boolean
  tokPerSec?: number
  lastAnswer?: {from: 'local' | 'cloud'; reason: string; at: number}
  log: readonly string[]
}

const MOST_NOTES = 200

const store = createStore<AiEngineState>({
  status: 'absent',
  tier: null,
  report: null,
  spec: null,
  installed: null,
  progress: null,
  error: null,
  wifiOnly: true,
  busy: false,
  hot: false,
  loaded: false,
  log: [],
})

export const getEngine = store.get
export const setEngine = (change: Partial<AiEngineState>) =>
  store.set(engine => ({...engine, ...change}))
export const onEngineChange = store.subscribe
export const useAiEngine = () => store.useValue()

/** As `setEngine`, for what ends by itself: a model that was turned off meanwhile stays off. */
export const landEngine = (change: Partial<AiEngineState>) =>
  setEngine(readEngineRecord().off ? {...change, status: 'off'} : change)

/** For the diagnostics, which people copy and send: nothing that somebody asked or was told. */
export const noteEngine = (line: string) =>
  store.set(engine => ({...engine, log: [...engine.log, line].slice(-MOST_NOTES)}))
