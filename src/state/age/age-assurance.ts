import {useMirvakIsAdult} from './adult-flag'
import {
  AgeAssuranceAccess,
  type AgeAssuranceState,
  mirvakAdultContentDisabled,
  mirvakAgeAssuranceState,
} from './policy'

interface AgeAssurance {
  Access: typeof AgeAssuranceAccess
  state: AgeAssuranceState
  flags: {adultContentDisabled: boolean}
}

/** What the current account may see on account of its age. Every gate on age asks here. */
export function useAgeAssurance(): AgeAssurance {
  const isAdult = useMirvakIsAdult()
  const state = mirvakAgeAssuranceState(isAdult)
  const adultContentDisabled = mirvakAdultContentDisabled(isAdult, state.access)
  return {Access: AgeAssuranceAccess, state, flags: {adultContentDisabled}}
}
