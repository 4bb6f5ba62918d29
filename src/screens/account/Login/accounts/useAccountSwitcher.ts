import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import * as Toast from '@/components/Toast'
import {show as showLegacyToast} from '@/components/Toast/legacy'
import {isCancelledError, kindOf} from '@/lib/errors/kinds'
import {displayHandle} from '@/lib/strings/handles'
import {logger} from '@/logger'
import {useSetActiveStarterPack} from '@/state/account/logged-out/starter-pack'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useAnalytics} from '@/state/analytics/analytics'
import {type SessionAccount, useSessionApi} from '@/state/session'
import {isUnreachable} from '@/state/session/start'
import {closeFloating} from '@/state/shell/navigation/floating'

/** Opens the sign-in to a saved account that can't be used without its password any more. */
export function useAskToSignIn() {
  const {t} = useLingui()
  const {requestSwitchToAccount} = useLoggedOutViewControls()
  return ({did, handle}: SessionAccount) => {
    const name = displayHandle(handle)
    // The sign-in is a view of the shell: what lies over the screens would hide it.
    closeFloating()
    requestSwitchToAccount({requestedAccount: did})
    showLegacyToast(t`Please sign in again as ${name}`, 'circle-exclamation')
  }
}

/** The service could not be asked. Whether it still takes the account's tokens is not known. */
const isUnanswered = (error: unknown) =>
  isUnreachable(error) || ['offline', 'trouble', 'too-fast'].includes(kindOf(error) ?? '')

/** Makes a saved account current again, or sends its owner to sign in to it. */
export function useAccountSwitcher() {
  const {t} = useLingui()
  const {metric} = useAnalytics()
  const {resumeSession} = useSessionApi()
  const setActiveStarterPack = useSetActiveStarterPack()
  const askToSignIn = useAskToSignIn()
  const [pendingDid, setPendingDid] = useState<string>()
  // The guard must hold before the next redraw.
  const pending = useRef(false)

  /** Tells whether the account's owner was sent to sign in to it. */
  const onPressSwitchAccount = async (account: SessionAccount, logContext: string) => {
    if (pending.current) return false
    pending.current = true
    setPendingDid(account.did)
    try {
      if (account.accessJwt) {
        await resumeSession(account, true)
        setActiveStarterPack(undefined)
        metric('account:loggedIn', {logContext, withPassword: false})
        const name = displayHandle(account.handle)
        Toast.show(t`Signed in as ${name}`)
        return false
      }
    } catch (error) {
      // Somebody signed out meanwhile, or in to another account.
      if (isCancelledError(error)) return false
      const message = error instanceof Error ? error.message : String(error)
      logger.error('switch account: selectAccount failed', {message})
      if (isUnanswered(error)) {
        Toast.showError(error)
        return false
      }
    } finally {
      pending.current = false
      setPendingDid(undefined)
    }
    askToSignIn(account)
    return true
  }
  return {onPressSwitchAccount, pendingDid}
}
