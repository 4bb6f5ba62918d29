import {createContext, type ReactNode, useContext, useState} from 'react'
import {type DialogControl, useDialogControl} from '@/components/Dialog'

/** What a link of this kind brings: the code from a mail. */
interface VerifyEmailState {
  code: string
}

interface IntentDialogs {
  verifyEmailDialogControl: DialogControl
  verifyEmailState: VerifyEmailState | undefined
  setVerifyEmailState: (state: VerifyEmailState | undefined) => void
}

const IntentDialogsContext = createContext<Partial<IntentDialogs>>({})
IntentDialogsContext.displayName = 'IntentDialogsContext'

export const useIntentDialogs = () => useContext(IntentDialogsContext)

/** Holds the dialogs that links open over whatever screen is showing. */
export function Provider({children}: {children?: ReactNode}) {
  const verifyEmailDialogControl = useDialogControl()
  const [verifyEmailState, setVerifyEmailState] = useState<VerifyEmailState>()
  return (
    <IntentDialogsContext value={{verifyEmailDialogControl, verifyEmailState, setVerifyEmailState}}>
      {children}
    </IntentDialogsContext>
  )
}

/** For the controls of a test build, which has none. */
export const TestCtrls = () => null
