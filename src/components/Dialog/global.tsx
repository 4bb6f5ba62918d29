import {createContext, type ReactNode, useContext, useState} from 'react'
import type {ThreadgateView} from '@/atproto/lexicon/feed'
import {type EmailDialogRequest, ScreenID} from '@/state/account/email/dialog'
import type {PostThreadContextType} from '@/state/posts/queries/thread/context'
import {type DialogControl, useDialogControl} from './context'

interface StatefulControl<T> {
  control: DialogControl
  open(value: T): void
  /** For the dialog's `onClose`: the value lives as long as the dialog is open. */
  clear(): void
  value: T | undefined
}

/** A control that tells its dialog what it was opened for. */
export function useStatefulDialogControl<T>(initialValue?: T): StatefulControl<T> {
  const control = useDialogControl({loadsLater: true})
  const [value, setValue] = useState(initialValue)
  return {
    control,
    value,
    open(next) {
      // In this order: a dialog that is just leaving clears the value of before as it is opened anew.
      control.open()
      setValue(() => next)
    },
    clear: () => setValue(() => initialValue),
  }
}

/** Whose replies and quotes are to be settled, and the open thread that is to show it. */
export interface PostSettingsRequest {
  postUri: string
  rootPostUri: string
  initialThreadgateView?: ThreadgateView
  thread?: PostThreadContextType
}

interface GlobalDialogControls {
  mutedWordsDialogControl: DialogControl
  signinDialogControl: DialogControl
  /** The address to open. */
  inAppBrowserConsentControl: StatefulControl<string>
  emailDialogControl: StatefulControl<EmailDialogRequest>
  linkWarningDialogControl: StatefulControl<{href: string; displayText: string}>
  reportDialogControl: StatefulControl<{subject: unknown}>
  postSettingsDialogControl: StatefulControl<PostSettingsRequest>
}

const Controls = createContext<GlobalDialogControls | null>(null)
Controls.displayName = 'GlobalDialogControlsContext'

/** Holds the controls of the dialogs that any screen may open. */
export function Provider({children}: {children?: ReactNode}) {
  const mutedWordsDialogControl = useDialogControl({loadsLater: true})
  const signinDialogControl = useDialogControl({loadsLater: true})
  const inAppBrowserConsentControl = useStatefulDialogControl<string>()
  const emailDialogControl = useStatefulDialogControl<EmailDialogRequest>()
  const linkWarningDialogControl = useStatefulDialogControl<{href: string; displayText: string}>()
  const reportDialogControl = useStatefulDialogControl<{subject: unknown}>()
  const postSettingsDialogControl = useStatefulDialogControl<PostSettingsRequest>()
  return (
    <Controls.Provider
      value={{
        mutedWordsDialogControl,
        signinDialogControl,
        inAppBrowserConsentControl,
        emailDialogControl,
        linkWarningDialogControl,
        reportDialogControl,
        postSettingsDialogControl,
      }}
    >
      {children}
    </Controls.Provider>
  )
}

export function useGlobalDialogsControlContext(): GlobalDialogControls {
  const controls = useContext(Controls)
  if (!controls) {
    throw new Error('useGlobalDialogsControlContext must be used within a Provider')
  }
  return controls
}

export {ScreenID as EmailDialogScreenID}

export const useEmailDialogControl = () => useGlobalDialogsControlContext().emailDialogControl
