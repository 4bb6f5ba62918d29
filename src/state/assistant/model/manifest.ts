import {id, list, need, number, or, row, text} from '@/atproto/lexicon/read'
import {fetchWithin} from '@/base/fetch-within'
import {MODEL_MANIFEST_URL} from '@/env'
import {parseUrl} from '@/lib/links/urls'
import {device} from '@/storage'
import type {ModelTier} from '../engine-record'

/** A model that phones of a tier can have. */
export interface ModelSpec {
  id: string
  tier: ModelTier
  version: string
  name: string
  url: string
  bytes: number
  /** How much of a conversation it takes in, in tokens. */
  ctx: number
  /** Of its file; without one it is not taken. */
  sha256: string
}

const readModelSpec = row<ModelSpec>({
  id: need(id),
  tier: need(text),
  version: or(text, ''),
  name: or(text, ''),
  url: need(text),
  bytes: need(number),
  ctx: need(number),
  sha256: or(text, ''),
})

export interface VoiceSpec {
  id: string
  lang: string
  name: string
}

export const BUILT_IN_MODELS: readonly ModelSpec[] = []
export const BUILT_IN_VOICES: readonly VoiceSpec[] = []

const KEPT = ['aiModels']
const TIERS: unknown[] = ['lite', 'standard', 'pro'] satisfies ModelTier[]

/** Names a model and its making, as what is noted of it does. */
export const keyOf = ({id, version}: Pick<ModelSpec, 'id' | 'version'>) => `${id} ${version}`

/** Both become the name of a file. */
const isName = (value: unknown) =>
  typeof value === 'string' && /^[\w.-]+$/.test(value) && !value.includes('..')

/** What is fetched here is run by native code: nobody on the way may have changed it. */
export function isSafeAddress(address: unknown): address is string {
  const url = typeof address === 'string' ? parseUrl(address) : undefined
  return url?.protocol === 'https:' || (url?.protocol === 'http:' && url.hostname === 'localhost')
}

const isCount = (value: unknown) => Number.isSafeInteger(value) && Number(value) > 0

function readSpec(given: unknown): ModelSpec | undefined {
  const {id, tier, version, name, url, bytes, ctx, sha256} = (given ?? {}) as ModelSpec
  if (!isName(id) || !isName(version) || !TIERS.includes(tier)) return
  if (!isSafeAddress(url) || !isCount(bytes) || !isCount(ctx)) return
  return {
    id,
    tier,
    version,
    url,
    bytes,
    ctx,
    name: typeof name === 'string' && name ? name : id,
    sha256: typeof sha256 === 'string' ? sha256.toLowerCase() : '',
  }
}

export const keptManifest = (): readonly ModelSpec[] | undefined =>
  device.get(KEPT, list(readModelSpec))

/** The models that phones can have now. It fails when nobody ever told. */
export async function fetchManifest(): Promise<readonly ModelSpec[]> {
  if (!MODEL_MANIFEST_URL) return BUILT_IN_MODELS
  try {
    if (!isSafeAddress(MODEL_MANIFEST_URL)) throw new Error('The list of models needs https')
    const answer = await fetchWithin(MODEL_MANIFEST_URL, reply => {
      if (!reply.ok) throw new Error(`HTTP ${reply.status}`)
      return reply.json() as Promise<{models?: unknown}>
    })
    if (!Array.isArray(answer?.models)) throw new Error('No list of models')
    const models = answer.models.map(readSpec).filter(spec => spec !== undefined)
    device.set(KEPT, models)
    return models
  } catch (error) {
    const kept = keptManifest()
    if (kept) return kept
    throw error
  }
}

export const modelForTier = (models: readonly ModelSpec[], tier: ModelTier): ModelSpec | null =>
  models.find(spec => spec.tier === tier) ?? null

export const voiceForLang = (voices: readonly VoiceSpec[], lang: string): VoiceSpec | null =>
  voices.find(voice => voice.lang === lang) ?? null
