import {createDialogControl} from '@/components/Dialog'
import {emailToConfirm} from './email-to-confirm'

const verifyEmailDialogControl = createDialogControl({loadsLater: true})

/** The dialogs that links open over whatever screen is showing. */
export const useIntentDialogs = () => ({
  verifyEmailDialogControl,
  verifyEmailState: emailToConfirm.useValue(),
  setVerifyEmailState: emailToConfirm.set,
})

/** For the controls of a test build, which has none. */
export const TestCtrls = () => null
