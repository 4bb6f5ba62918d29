import {createContext, type ReactNode, useContext, useState} from 'react'
import {createPortalGroup} from '@/components/Portal/Portal'
import {ENV} from '@/env'
import {
  COMPLETED,
  POLICY_UPDATE_IS_ENABLED,
  usePolicyUpdateState,
} from '@/state/first-run-notices/policy-update'
import {useSession} from '@/state/session'

const group = createPortalGroup()

/** Lifts the notice to the `Outlet`, which the shell draws above everything. */
export const {Portal, Outlet} = group

const Context = createContext({state: COMPLETED, setIsReadyToShowOverlay() {}})
Context.displayName = 'PolicyUpdateContext'

export const usePolicyUpdateContext = () => useContext(Context)

export function Provider({children}: {children?: ReactNode}) {
  const {hasSession} = useSession()
  const [isReady, setReady] = useState(false)
  const enabled = POLICY_UPDATE_IS_ENABLED && isReady && hasSession && ENV !== 'e2e'
  const state = usePolicyUpdateState({enabled})
  return (
    <group.Provider>
      <Context.Provider value={{state, setIsReadyToShowOverlay: () => setReady(true)}}>
        {children}
      </Context.Provider>
    </group.Provider>
  )
}
