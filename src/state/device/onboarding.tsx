import {createContext, type ReactNode, useContext, useEffect, useState} from 'react'

let active = false

/** Whether the user is in the onboarding flow: nothing else may ask for attention then. */
export function isOnboardingActive(): boolean {
  return active
}

const SetActiveContext = createContext<(active: boolean) => void>(() => {})
SetActiveContext.displayName = 'OnboardingSetActiveContext'

export function Provider({children}: {children: ReactNode}) {
  const [setActive] = useState(() => (next: boolean) => {
    active = next
  })
  return <SetActiveContext value={setActive}>{children}</SetActiveContext>
}

/** The flow's own screen calls this: onboarding lasts while it is mounted. */
export function useOnboardingActive() {
  const setActive = useContext(SetActiveContext)
  useEffect(() => {
    setActive(true)
    return () => setActive(false)
  }, [setActive])
}
