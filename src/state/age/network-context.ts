import {createContext, useContext} from 'react'
import type {AgeState} from '@/atproto/lexicon/ageassurance'
import {
  AgeAssuranceAccess,
  type AgeAssuranceState,
  AgeAssuranceStatus,
  logger,
  parseAccessFromString,
  parseStatusFromString,
} from '@/lib/age/policy'
import {
  type AgeConfig,
  type AgeData,
  accessIn,
  DEFAULT_REGION,
  findRegion,
  getAgeAssuranceRegionConfigWithFallback,
  type Place,
} from '@/lib/age/regions'
import {useGeolocation} from '@/state/device/geolocation'

/** What the network knows of the current account's age, and its rules. */
export interface AgeAssuranceData {
  config?: AgeConfig
  state?: AgeState
  data: AgeData
}

export const AgeAssuranceDataContext = createContext<AgeAssuranceData>({data: {}})
AgeAssuranceDataContext.displayName = 'AgeAssuranceDataContext'

export const useAgeAssuranceDataContext = () => useContext(AgeAssuranceDataContext)

/** The rules of the place where the phone is, if there are any. */
export const useAgeAssuranceRegionConfig = () =>
  findRegion(useAgeAssuranceDataContext().config, useGeolocation())

export const useAgeAssuranceRegionConfigWithFallback = () =>
  useAgeAssuranceRegionConfig() ?? DEFAULT_REGION

function regionAccess(config: AgeConfig, data: AgeData, place: Place): AgeAssuranceAccess {
  const access = accessIn(getAgeAssuranceRegionConfigWithFallback(config, place), data)
  return access === undefined ? AgeAssuranceAccess.Full : parseAccessFromString(access)
}

/** Gives the access that the account would have at a place. */
export function useComputeAgeAssuranceRegionAccess() {
  const {config, data} = useAgeAssuranceDataContext()
  return (place: Place): AgeAssuranceAccess => {
    if (config) return regionAccess(config, data, place)
    logger.warn('useComputeAgeAssuranceRegionAccess: missing config')
    return AgeAssuranceAccess.Unknown
  }
}

/** A verification that has ended decides; until then the rules of the place do. */
export function networkAgeAssuranceState(
  {config, state, data}: AgeAssuranceData,
  place: Place,
): AgeAssuranceState {
  const status = state ? parseStatusFromString(state.status) : AgeAssuranceStatus.Unknown
  const known = {status, lastInitiatedAt: state?.lastInitiatedAt}
  if (!config) return {...known, access: AgeAssuranceAccess.Safe, error: 'config'}
  const hasEnded = status === AgeAssuranceStatus.Assured || status === AgeAssuranceStatus.Blocked
  if (state && hasEnded) return {...known, access: parseAccessFromString(state.access)}
  return {...known, access: regionAccess(config, data, place)}
}
