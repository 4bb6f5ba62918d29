/*
 * Reminds the user of an address that is not confirmed and offers two ways on. One leads to the
 * Verify page with the whole request, so its instructions and onVerify go along; the other puts
 * the reminder off and closes the dialog.
 */
import {useLingui} from '@lingui/react/macro'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {SendButton} from '@/components/forms/buttons'
import {forceLTR} from '@/lib/strings/text'
import {ScreenID} from '@/state/account/email/dialog'
import {snoozeEmailConfirmationPrompt} from '@/state/account/email/reminder'
import {useSession} from '@/state/session'
import {DialogPage} from './DialogPage'
import type {ScreenProps} from './EmailDialog'

export function VerificationReminder({request, showScreen}: ScreenProps) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  const address = forceLTR(useSession().currentAccount?.email ?? '')
  return (
    <DialogPage
      title={t`Is this still your address?`}
      instructions={request.instructions}
      text={t`${address} is not confirmed yet. If you ever forget your password, that is the only place where we can help you.`}
    >
      <SendButton
        label={t`Confirm now`}
        onPress={() => showScreen({...request, id: ScreenID.Verify})}
      />
      <Button
        label={t`Later`}
        size="large"
        color="secondary"
        onPress={() => {
          // Of the two buttons, only this one puts the reminder off; going on to Verify leaves the
          // snooze alone.
          snoozeEmailConfirmationPrompt()
          close()
        }}
      >
        <ButtonText>{t`Later`}</ButtonText>
      </Button>
    </DialogPage>
  )
}
