import {flag, id, list, need, number, or, row, text} from '@/atproto/lexicon/read'
import {device} from '@/storage'

export type ModelTier = 'lite' | 'standard' | 'pro'

export interface InstalledModel {
  id: string
  tier: ModelTier
  version: string
  /** Begins with "models/". */
  path: string
  bytes: number
}

const readInstalledModel = row<InstalledModel>({
  id: need(id),
  tier: need(text),
  version: or(text, ''),
  path: or(text, ''),
  bytes: need(number),
})

export interface ModelDownload extends InstalledModel {
  url: string
  md5: string
  /** Where it goes on: the bytes that are on the phone already. */
  resumeData?: string
}

const readModelDownload = row<ModelDownload>({
  ...readInstalledModel.fields,
  url: need(text),
  md5: or(text, ''),
  resumeData: text,
})

/** What this phone knows of the assistant's engine, whoever is signed in. */
export interface AiEngineRecord {
  /** Unless it says no, a model is fetched on a free network only. */
  wifiOnly?: boolean
  tierOverride?: ModelTier
  off?: boolean
  installed?: InstalledModel
  download?: ModelDownload
  /** The model that the user doesn't want: its id and version. */
  declined?: string
  /** The model that could not be loaded: a second time is enough. */
  broken?: string
  /** When the cloud was last allowed. */
  cloudConsentAt?: number
  /** Who allowed it. A yes from before they were noted counts for everybody. */
  cloudConsentOf?: string[]
  /** Who said no when the search asked. */
  searchOnlyOf?: string[]
}

const readAiEngineRecord = row<AiEngineRecord>({
  wifiOnly: flag,
  tierOverride: text,
  off: flag,
  installed: readInstalledModel,
  download: readModelDownload,
  declined: text,
  broken: text,
  cloudConsentAt: number,
  cloudConsentOf: list(text),
  searchOnlyOf: list(text),
})

const PATH = ['aiEngine']

export const readEngineRecord = () => device.get(PATH, readAiEngineRecord) ?? {}

/** Merges a change into the record. What is given as undefined goes. */
export const writeEngineRecord = (change: Partial<AiEngineRecord>) =>
  device.set(PATH, {...readEngineRecord(), ...change})
