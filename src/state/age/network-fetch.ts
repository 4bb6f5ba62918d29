/*
 * Gets the age configuration, an account's verification state and its birth date from the
 * services, and fills the query cache with them ahead of use. Test overrides, when enabled, take
 * the place of the network. What was given in this run comes before what the services answer, as
 * they may lag behind a sign-up. The prefetches log a failure, while the plain getters and
 * refetches pass it on to their caller.
 */
import type {Agent} from '@/atproto/agent'
import {IS_GAMES_APP} from '@/env'
import {logger, MIRVAK_AGE_POLICY} from '@/lib/age/policy'
import {
  type AgeConfig,
  getBirthdateStringFromAge,
  isLegacyBirthdateBug,
  readPlace,
} from '@/lib/age/regions'
import {networkRetry} from '@/lib/async/retry'
import {ageAssuranceOverrides} from '@/state/device/test-overrides'
import {queryClient} from '@/state/queries/client'
import {getSharedPublicAgent} from '@/state/session/agent/agent'
import {device} from '@/storage'
import {
  givenInThisRun,
  hasSnoozedBirthdateUpdateForDid,
  snoozeBirthdateUpdateAllowedForDid,
} from './birth-date'
import {
  configKey,
  type OtherRequiredData,
  otherRequiredDataKey,
  type ServerState,
  serverStateKey,
} from './network-cache'

type WithAgent = {agent: Agent}

const TRIES = 3

export const getStoredPlace = () => device.get(['mergedGeolocation'], readPlace)

export async function getConfig(): Promise<AgeConfig> {
  const {enabled, config, resolve} = ageAssuranceOverrides
  if (enabled) return resolve(config)
  logger.debug('useConfigQuery: fetching config')
  return (await getSharedPublicAgent().call('app.zudi.ageassurance.getConfig')).data
}

/**
 * Unlike `prefetchConfig`, this rejects when the fetch fails, and it can be called again.
 */
export const refetchConfig = () => queryClient.fetchQuery({queryKey: configKey, queryFn: getConfig})

export async function getServerState({agent}: WithAgent): Promise<ServerState | null> {
  const {enabled, serverState, resolve} = ageAssuranceOverrides
  // Overrides without a server state do not stop here: the games edition then answers null and
  // other editions ask the service.
  if (enabled && serverState) return resolve(serverState)
  if (IS_GAMES_APP) return null
  const {countryCode, regionCode} = getStoredPlace() ?? {}
  // The request needs a country. Null means no answer, and callers keep what they have cached.
  if (!countryCode) {
    logger.warn('getServerState: missing geolocation countryCode')
    return null
  }
  const place = {countryCode, regionCode}
  const {data} = await agent.call('app.zudi.ageassurance.getState', place)
  const accountCreatedAt = givenInThisRun(agent.did)?.createdAt
  // Only an account that signed up in this run has a creation time here, and it replaces the one
  // in the answer. Other accounts get the answer unchanged.
  if (!data || !accountCreatedAt) return data ?? null
  return {...data, metadata: {...data.metadata, accountCreatedAt}}
}

/** Refreshes the cached state. An account that has none keeps what is cached. */
export async function refetchServerState({agent}: WithAgent) {
  const {did} = agent
  if (!did) return undefined
  logger.debug('refetchServerState: fetching...')
  const state = await networkRetry(TRIES, () => getServerState({agent}))
  // A null is not written, because it would wipe a state that is already known.
  if (state) queryClient.setQueryData(serverStateKey(did), state)
  return state
}

export async function getOtherRequiredData({agent}: WithAgent): Promise<OtherRequiredData> {
  const {enabled, otherRequiredData, resolve} = ageAssuranceOverrides
  if (enabled) return resolve(otherRequiredData)
  const did = agent.assertDid
  const {birthDate, declaredAge} = await agent.getPreferences()
  // The highest limit that was confirmed counts: with the flags for 13 and 16 set, the age is 16.
  // With none set, `age` is falsy and no date is derived.
  const age = declaredAge?.isOverAge18
    ? 18
    : declaredAge?.isOverAge16
      ? 16
      : declaredAge?.isOverAge13 && 13
  const declared = age ? getBirthdateStringFromAge(age) : undefined
  // The order is from most to least certain: the date given in this run, the one in the
  // preferences, then one worked out from a declared limit. That last one says only that the
  // account is at least that old.
  const birthdate = givenInThisRun(did)?.birthdate ?? birthDate?.toISOString() ?? declared
  // The time until the next change counts from when a real date is first seen.
  if (birthdate && !isLegacyBirthdateBug(birthdate) && !hasSnoozedBirthdateUpdateForDid(did)) {
    snoozeBirthdateUpdateAllowedForDid(did)
  }
  return {birthdate}
}

/** A failure is only logged: nobody is kept from signing in by it. */
async function prefetch(name: string, key: string[], get: () => Promise<object | null>) {
  // Anything cached is enough, however old it is; refreshing is left to the queries.
  if (queryClient.getQueryData(key)) return logger.debug(`${name}: using cache`)
  logger.debug(`${name}: resolving...`)
  try {
    const data = await networkRetry(TRIES, get)
    // An empty answer is not cached, so the query still finds nothing there and asks for itself.
    if (data) queryClient.setQueryData(key, data)
  } catch (error) {
    logger.warn(`${name}: failed`, {safeMessage: String(error)})
  }
}

let hasPrefetchedConfig = false

export function prefetchConfig() {
  if (MIRVAK_AGE_POLICY || IS_GAMES_APP) return
  if (hasPrefetchedConfig) {
    logger.debug('prefetchAgeAssuranceConfig: already in progress')
    return
  }
  // Set before the fetch starts, so calls that come meanwhile do not start another. It is not
  // lowered afterwards, even on failure; from then on `useConfigQuery` or `refetchConfig` has to
  // get the configuration.
  hasPrefetchedConfig = true
  void prefetch('prefetchAgeAssuranceConfig', configKey, getConfig)
}

export async function prefetchAgeAssuranceData({agent}: WithAgent) {
  const {did} = agent
  // The configuration is started but not awaited, so the returned promise covers only the
  // account's own two entries. It comes before the check for a DID because the rules are needed
  // for no account in particular.
  prefetchConfig()
  if (MIRVAK_AGE_POLICY || !did) return
  await Promise.all([
    prefetch('prefetchServerState', serverStateKey(did), () => getServerState({agent})),
    prefetch('prefetchOtherRequiredData', otherRequiredDataKey(did), () =>
      getOtherRequiredData({agent}),
    ),
  ])
}
