import {useState} from 'react'
import * as Dialog from '@/components/Dialog'
import {useEmailDialogControl} from '@/components/Dialog/global'
import {type EmailDialogRequest, ScreenID} from '@/state/account/email/dialog'
import {Manage2FA} from './Manage2FA'
import {Update} from './Update'
import {VerificationReminder} from './VerificationReminder'
import {Verify} from './Verify'

declare module '@/components/Dialog/global' {
  interface DialogRequests {
    email: EmailDialogRequest
  }
}

export interface ScreenProps {
  request: EmailDialogRequest
  /** Goes on to another screen of the dialog. */
  showScreen: (request: EmailDialogRequest) => void
}

const SCREENS = {
  [ScreenID.Update]: Update,
  [ScreenID.Verify]: Verify,
  [ScreenID.VerificationReminder]: VerificationReminder,
  [ScreenID.Manage2FA]: Manage2FA,
}

/** Where the account's address is changed and confirmed, and the code at sign-in set. */
export function EmailDialog() {
  const {control, value, open, clear} = useEmailDialogControl()
  // Each request begins anew, also one for the screen that is just leaving.
  const [shown, setShown] = useState({value, count: 0})
  if (shown.value !== value) setShown({value, count: shown.count + 1})
  const Screen = value && SCREENS[value.id]
  return (
    <Dialog.Outer
      control={control}
      onClose={clear}
      nativeOptions={{preventExpansion: true}}
      testID="emailDialog"
    >
      <Dialog.Handle />
      {Screen && <Screen key={shown.count} request={value} showScreen={open} />}
    </Dialog.Outer>
  )
}
