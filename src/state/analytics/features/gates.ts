import {anything, map, text} from '@/atproto/lexicon/read'
import {fetchWithin} from '@/base/fetch-within'
import {createLatest} from '@/base/latest'
import {createStore} from '@/base/store'
import {GROWTHBOOK_API_HOST, GROWTHBOOK_CLIENT_KEY} from '@/env'
import {logger} from '@/logger'
import {settleWithin} from '@/platform/settle'
import {GUEST} from '@/state/session/current-account'
import {Storage} from '@/storage'
import type {Surroundings} from '../metadata'
import {getNavigationMetadata} from '../navigation'

export const Features = {
  IsZudiTeam: 'is_zudi_team',
  DebugFeedContext: 'debug_feed_context',
  ImportContactsOnboardingDisable: 'import_contacts:onboarding:disable',
  ImportContactsSettingsDisable: 'import_contacts:settings:disable',
  LiveNowBetaDisable: 'live_now_beta:disable',
} as const

export type Gate = (typeof Features)[keyof typeof Features]
type Gates = Record<string, unknown>

/** What to do when the newest gates take long: wait for them, or go on with the last known. */
export type GateStrategy = 'prefer-fresh-gates' | 'prefer-low-latency'

const FIRST_LOAD_LIMIT = 500
const LIMITS: Record<GateStrategy, number> = {
  'prefer-low-latency': 250,
  'prefer-fresh-gates': 1500,
}

/** The gates as last answered for each account, and under "last" those of the last run. */
const cache = new Storage({id: 'zudi_features_cache'})
const cached = (owner: string) => cache.get([owner], map(anything))

let attributes: Record<string, unknown> = {did: cache.get(['lastDid'], text)}
const ownerOfGates = () => String(attributes.did ?? GUEST)

/** One record for good: another one would be news. */
const NONE: Gates = {}
const gates = createStore(cached(ownerOfGates()) ?? NONE)
const asks = createLatest()

async function load(): Promise<void> {
  const current = asks.start()
  const query = new URLSearchParams({
    key: GROWTHBOOK_CLIENT_KEY,
    attributes: JSON.stringify({...attributes, ...getNavigationMetadata()}),
  })
  try {
    const next: unknown = await fetchWithin(`${GROWTHBOOK_API_HOST}/gates?${query}`, answer => {
      if (!answer.ok) throw new Error(`HTTP ${answer.status}`)
      return answer.json()
    })
    if (!current() || typeof next !== 'object' || next === null) return
    cache.set([ownerOfGates()], next)
    gates.set(next as Gates)
  } catch (e) {
    logger.info('feature gates: the last known ones stay', {safeMessage: String(e)})
  }
}

const isOn = GROWTHBOOK_CLIENT_KEY !== '' && GROWTHBOOK_API_HOST !== ''
const loadWithin = (limit: number) =>
  isOn ? settleWithin(limit, load(), undefined) : Promise.resolve()

/**
 * Settles when the first load has ended, or has taken long enough. Nobody waits for it: the app begins with
 * those of the last time.
 */
export const init = loadWithin(FIRST_LOAD_LIMIT)

export const refresh = (strategy: GateStrategy) => loadWithin(LIMITS[strategy])

/** Tells for whom the gates are. Another account gets its own last known gates, and new ones soon. */
export function setAttributes({base, geolocation, session, preferences}: Surroundings) {
  const before = attributes.did
  const {countryCode, regionCode} = geolocation
  attributes = {...base, countryCode, regionCode, ...session, ...preferences}
  if (attributes.did === before) return
  asks.cancel()
  cache.set(['lastDid'], attributes.did)
  const known = cached(ownerOfGates())
  // Whoever has just signed up goes on with what was answered before they had an account.
  if (known || before !== undefined) gates.set(known ?? NONE)
  if (isOn) void load()
}

/** A gate that the service does not know is off. */
const isOpen = (gate: Gate) => gates.get()[gate] === true

/** The gate names with their test. */
export const features = {...Features, enabled: isOpen}

/** The same for what is drawn by it. */
export const useGate = (gate: Gate) => gates.useValue(() => isOpen(gate))
