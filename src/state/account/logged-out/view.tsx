import {createContext, type ReactNode, useContext, useState} from 'react'
import {IS_WEB} from '@/env'
import {useSession} from '@/state/session'
import {useActiveStarterPack} from './starter-pack'

export interface LoggedOutView {
  /** The surface for guests lies over the app. */
  showLoggedOut: boolean
  /** What it was opened for: a saved account's DID, "sign-in" to any account, "new" for a new one, or "starterpack". */
  requestedAccountSwitchTo?: string
  isOnAuthForm: boolean
}

interface Controls {
  setShowLoggedOut(show: boolean): void
  requestSwitchToAccount(request: {requestedAccount: string}): void
  clearRequestedAccount(): void
  setIsOnAuthForm(on: boolean): void
}

const StateContext = createContext<LoggedOutView>({showLoggedOut: false, isOnAuthForm: false})
const ControlsContext = createContext<Controls>({
  setShowLoggedOut() {},
  requestSwitchToAccount() {},
  clearRequestedAccount() {},
  setIsOnAuthForm() {},
})
StateContext.displayName = 'LoggedOutStateContext'
ControlsContext.displayName = 'LoggedOutControlsContext'

/** Stands inside the session's provider and that of the active starter pack. */
export function Provider({children}: {children?: ReactNode}) {
  const {hasSession} = useSession()
  const invited = !!useActiveStarterPack()?.uri && !hasSession
  const [state, setState] = useState<LoggedOutView>({
    showLoggedOut: invited,
    requestedAccountSwitchTo: invited ? (IS_WEB ? 'starterpack' : 'new') : undefined,
    isOnAuthForm: false,
  })
  const [controls] = useState<Controls>(() => {
    const change = (next: Partial<LoggedOutView>) => setState(now => ({...now, ...next}))
    return {
      setShowLoggedOut: showLoggedOut => change({showLoggedOut}),
      requestSwitchToAccount: ({requestedAccount}) =>
        change({showLoggedOut: true, requestedAccountSwitchTo: requestedAccount}),
      clearRequestedAccount: () => change({requestedAccountSwitchTo: undefined}),
      setIsOnAuthForm: isOnAuthForm => change({isOnAuthForm}),
    }
  })
  return (
    <ControlsContext value={controls}>
      <StateContext value={state}>{children}</StateContext>
    </ControlsContext>
  )
}

export const useLoggedOutView = () => useContext(StateContext)
export const useLoggedOutViewControls = () => useContext(ControlsContext)
