/*
 * Shows the saved accounts and takes a press on one of them to a finished sign-in or on to the
 * password form. An account with a token goes through the switcher, whose pendingDid blocks
 * further choices here until it is done. Which account is current afterwards decides whether the
 * logged-out view closes.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsHere} from '@/base/useIsHere'
import {FormPage} from '@/components/forms/FormPage'
import * as Toast from '@/components/Toast'
import {displayHandle} from '@/lib/strings/handles'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {type SessionAccount, useSession} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'
import {AccountList} from './AccountList'
import {useAccountSwitcher} from './useAccountSwitcher'

interface Props {
  onSignInTo: (account?: SessionAccount) => void
  onPressBack: () => void
}

/** Who has signed in before goes on with one press. */
export function ChooseAccountForm({onSignInTo, onPressBack}: Props) {
  const {t} = useLingui()
  const session = useSession()
  const {setShowLoggedOut, clearRequestedAccount} = useLoggedOutViewControls()
  const {onPressSwitchAccount, pendingDid} = useAccountSwitcher()

  const isHere = useIsHere()

  const leave = () => {
    clearRequestedAccount()
    setShowLoggedOut(false)
  }
  const onSelectAccount = async (account: SessionAccount) => {
    if (pendingDid) return
    if (account.did === session.currentAccount?.did) {
      leave()
      const name = displayHandle(account.handle)
      return Toast.show(t`You are signed in as ${name} already`)
    }
    // Without a token there is nothing to resume, so the switcher and its notice are left out and
    // the sign-in opens at once.
    if (!account.accessJwt) return onSignInTo(account)
    const isAsked = await onPressSwitchAccount(account, 'ChooseAccountForm')
    // The session of this render is stale after the await, so the current account is read anew. A
    // switch that was cancelled or got no answer gives false, and the list stays open for another
    // try.
    if (currentAccount.get()?.did === account.did) leave()
    else if (isAsked && isHere()) onSignInTo(account)
  }
  return (
    <FormPage testID="chooseAccountForm" title={t`Who is it?`} onPressBack={onPressBack}>
      <AccountList
        pendingDid={pendingDid}
        onSelectAccount={onSelectAccount}
        onSelectOther={() => {
          // What is typed must not make way for the account that is still on its way.
          if (!pendingDid) onSignInTo()
        }}
      />
    </FormPage>
  )
}
