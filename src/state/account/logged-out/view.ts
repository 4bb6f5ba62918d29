import {createStore} from '@/base/store'
import {IS_WEB} from '@/env'
import {currentAccount} from '@/state/session/current-account'
import {activeStarterPack} from './starter-pack'

export interface LoggedOutView {
  /** The surface for guests lies over the app. */
  showLoggedOut: boolean
  /** What it was opened for: a saved account's DID, "sign-in" to any account, "new" for a new one, or "starterpack". */
  requestedAccountSwitchTo?: string
  isOnAuthForm: boolean
}

const view = createStore<LoggedOutView>({showLoggedOut: false, isOnAuthForm: false})
const change = (next: Partial<LoggedOutView>) => view.set(now => ({...now, ...next}))

const controls = {
  setShowLoggedOut: (showLoggedOut: boolean) => change({showLoggedOut}),
  requestSwitchToAccount: ({requestedAccount}: {requestedAccount: string}) =>
    change({showLoggedOut: true, requestedAccountSwitchTo: requestedAccount}),
  clearRequestedAccount: () => change({requestedAccountSwitchTo: undefined}),
  setIsOnAuthForm: (isOnAuthForm: boolean) => change({isOnAuthForm}),
}

/** As the app opens: whoever was led here by a starter pack is asked to join. */
export function inviteWithStarterPack() {
  if (!activeStarterPack.get()?.uri || currentAccount.get()) return
  controls.requestSwitchToAccount({requestedAccount: IS_WEB ? 'starterpack' : 'new'})
}

export const useLoggedOutView = () => view.useValue()
export const useLoggedOutViewControls = () => controls
