import {useGeolocation} from '@/state/device/geolocation'
import {useMirvakIsAdult} from './adult-flag'
import {networkAgeAssuranceState, useAgeAssuranceDataContext} from './network-context'
import {
  AgeAssuranceAccess,
  type AgeAssuranceState,
  MIRVAK_AGE_POLICY,
  MIRVAK_MIN_AGE,
  mirvakAdultContentDisabled,
  mirvakAgeAssuranceState,
} from './policy'

interface AgeAssurance {
  Access: typeof AgeAssuranceAccess
  state: AgeAssuranceState
  flags: {adultContentDisabled: boolean}
}

function useOwnAgeAssurance(): AgeAssurance {
  const isAdult = useMirvakIsAdult()
  const state = mirvakAgeAssuranceState(isAdult)
  const adultContentDisabled = mirvakAdultContentDisabled(isAdult, state.access)
  return {Access: AgeAssuranceAccess, state, flags: {adultContentDisabled}}
}

function useNetworkAgeAssurance(): AgeAssurance {
  const known = useAgeAssuranceDataContext()
  const state = networkAgeAssuranceState(known, useGeolocation())
  // A place may open itself to younger people: adult content stays closed to them.
  const isAdult = (known.data.declaredAge ?? 0) >= MIRVAK_MIN_AGE
  const adultContentDisabled = state.access !== AgeAssuranceAccess.Full || !isAdult
  return {Access: AgeAssuranceAccess, state, flags: {adultContentDisabled}}
}

/** What the current account may see on account of its age. Every gate on age asks here. */
export const useAgeAssurance = MIRVAK_AGE_POLICY ? useOwnAgeAssurance : useNetworkAgeAssurance
