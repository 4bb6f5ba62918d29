import {createContext, useContext} from 'react'
import {
  AgeAssuranceAccess,
  type AgeAssuranceState,
  AgeAssuranceStatus,
  MIRVAK_AGE_POLICY,
  mirvakAdultContentDisabled,
  mirvakAgeAssuranceState,
} from '@/lib/age/policy'
import {useMirvakIsAdult} from './adult-flag'

interface AgeAssurance {
  Access: typeof AgeAssuranceAccess
  state: AgeAssuranceState
  flags: {adultContentDisabled: boolean}
}

/** What the network's rules allow the current account. Filled only where they hold. */
export const NetworkAgeAssuranceContext = createContext<Omit<AgeAssurance, 'Access'>>({
  state: {status: AgeAssuranceStatus.Unknown, access: AgeAssuranceAccess.Safe, error: 'config'},
  flags: {adultContentDisabled: true},
})
NetworkAgeAssuranceContext.displayName = 'NetworkAgeAssuranceContext'

function useOwnAgeAssurance(): AgeAssurance {
  const isAdult = useMirvakIsAdult()
  const state = mirvakAgeAssuranceState(isAdult)
  const adultContentDisabled = mirvakAdultContentDisabled(isAdult, state.access)
  return {Access: AgeAssuranceAccess, state, flags: {adultContentDisabled}}
}

function useNetworkAgeAssurance(): AgeAssurance {
  return {Access: AgeAssuranceAccess, ...useContext(NetworkAgeAssuranceContext)}
}

/** What the current account may see on account of its age. Every gate on age asks here. */
export const useAgeAssurance = MIRVAK_AGE_POLICY ? useOwnAgeAssurance : useNetworkAgeAssurance
