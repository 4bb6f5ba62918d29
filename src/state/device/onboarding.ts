import {useEffect} from 'react'

let active = false

/** Whether the user is in the onboarding flow: nothing else may ask for attention then. */
export function isOnboardingActive(): boolean {
  return active
}

/** The flow's own screen calls this: onboarding lasts while it is mounted. */
export function useOnboardingActive() {
  useEffect(() => {
    active = true
    return () => {
      active = false
    }
  }, [])
}
