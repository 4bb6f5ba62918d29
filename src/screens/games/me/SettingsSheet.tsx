/*
 * Lists chat settings, an update check, signing out and deleting the account in a sheet whose open
 * state belongs to the caller. Rows that lead elsewhere close the sheet first and act a moment
 * later, while the update check runs in place and shows its progress in its row. Signing out has
 * two gates: the alert, then mayChangeAccount. The delete dialog is rendered beside the sheet, not
 * in it, so it can open once the sheet has closed.
 */
import {useLingui} from '@lingui/react/macro'
import {mayChangeAccount} from '@/base/account-scope'
import {useDialogControl} from '@/components/Dialog'
import {useBackCloses} from '@/components/games/hub/kit'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateClockwise'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {MirvakSheet, SheetGroup, SheetHead, SheetRow, SheetScroll} from '@/components/MirvakSheet'
import {useWhatIsLost} from '@/components/settings/useWhatIsLost'
import {G} from '@/lib/games/look/hub'
import {showAlert} from '@/platform/alert'
import {DeleteAccountDialog} from '@/screens/settings/account/DeleteAccountDialog'
import {useSessionApi} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useUpdateCheck} from '../player/useUpdateCheck'

/** The sheet is on its way out when something else opens. */
const LEAVE_MS = 260

export function SettingsSheet({open, onClose}: {open: boolean; onClose: () => void}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {logoutCurrentAccount} = useSessionApi()
  const {isChecking, check} = useUpdateCheck()
  const deletion = useDialogControl()
  const whatIsLost = useWhatIsLost()
  useBackCloses(open, onClose)

  // Closes the sheet at once and runs act 260 ms later, so that the new screen or dialog doesn't
  // open over a sheet still leaving.
  const after = (act: () => void) => {
    onClose()
    setTimeout(act, LEAVE_MS)
  }
  // Runs only after the alert was confirmed. A falsy answer from mayChangeAccount leaves the
  // session as it is.
  const signOut = async () => {
    if (await mayChangeAccount(true)) logoutCurrentAccount('Settings')
  }
  // The sheet stays open behind the alert, and cancelling returns to it; only the destructive
  // button goes through after. The text of what is lost is built at the press, not at render.
  const askToLeave = () =>
    showAlert(t`Sign out?`, whatIsLost(), [
      {text: t`Cancel`, style: 'cancel'},
      {
        text: t`Sign out`,
        style: 'destructive',
        onPress: () => after(() => void signOut()),
      },
    ])
  return (
    <>
      <MirvakSheet open={open} onClose={onClose} label={t`Settings`} tone="dusk">
        <SheetScroll fit head={<SheetHead title={t`Settings`} />}>
          <SheetGroup>
            <SheetRow
              testID="youChatSettings"
              icon={Message}
              label={t`Chat settings`}
              onPress={() => after(() => navigation.push('MessagesSettings'))}
            />
            <SheetRow
              testID="youUpdates"
              icon={Again}
              label={t`Look for updates`}
              value={isChecking ? t`Looking…` : undefined}
              chevron={false}
              onPress={check}
            />
          </SheetGroup>
          <SheetGroup>
            <SheetRow
              testID="youLogout"
              tint={G.bad}
              label={t`Sign out`}
              chevron={false}
              onPress={askToLeave}
            />
            <SheetRow
              testID="youDeleteAccount"
              tint={G.bad}
              label={t`Delete account`}
              note={t`With everything that belongs to it`}
              chevron={false}
              onPress={() => after(() => deletion.open())}
            />
          </SheetGroup>
        </SheetScroll>
      </MirvakSheet>
      <DeleteAccountDialog control={deletion} />
    </>
  )
}
