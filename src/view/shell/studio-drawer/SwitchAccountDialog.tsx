/*
 * Shows the account list in a dialog and passes the choice on: a listed account goes to the
 * account switcher, "other" to the logged-out view's sign-in. Both actions are handed to
 * control.close as its callback instead of being started beside it.
 */
import {useLingui} from '@lingui/react/macro'
import * as Dialog from '@/components/Dialog'
import {AccountList} from '@/screens/Login/accounts/AccountList'
import {useAccountSwitcher} from '@/screens/Login/accounts/useAccountSwitcher'
import {useSession} from '@/state/session'
import {useLoggedOutViewControls} from '@/state/shell/logged-out/view'

/** Who else has signed in on this phone. */
export function SwitchAccountDialog({control}: {control: Dialog.DialogControl}) {
  const {t} = useLingui()
  const {requestSwitchToAccount} = useLoggedOutViewControls()
  const {onPressSwitchAccount, pendingDid} = useAccountSwitcher()
  const ownDid = useSession().currentAccount?.did
  return (
    <Dialog.Outer control={control} testID="switchAccount">
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Switch account`}>
        <AccountList
          pendingDid={pendingDid}
          onSelectAccount={account =>
            control.close(() => {
              // Choosing the account already in use just closes the dialog. With nobody signed in
              // ownDid is undefined, so any listed account is switched to.
              if (account.did !== ownDid) void onPressSwitchAccount(account, 'Drawer')
            })
          }
          onSelectOther={() =>
            control.close(() => requestSwitchToAccount({requestedAccount: 'sign-in'}))
          }
        />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}
