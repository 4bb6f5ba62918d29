import {useLingui} from '@lingui/react/macro'
import * as Dialog from '@/components/Dialog'
import {AccountList} from '@/screens/account/Login/accounts/AccountList'
import {useAccountSwitcher} from '@/screens/account/Login/accounts/useAccountSwitcher'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useSession} from '@/state/session'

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
