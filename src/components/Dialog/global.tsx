import {createContext, type ReactNode, useContext, useState} from 'react'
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

/** What a dialog is opened for. Those of features add theirs (`declare module`) beside what opens them. */
export interface DialogRequests {
  /** The address to open. */
  inAppBrowserConsent: string
  linkWarning: {href: string; displayText: string}
  report: {subject: unknown}
}

interface GlobalDialogControls {
  mutedWordsDialogControl: DialogControl
  signinDialogControl: DialogControl
  inAppBrowserConsentControl: StatefulControl<DialogRequests['inAppBrowserConsent']>
  emailDialogControl: StatefulControl<DialogRequests['email']>
  linkWarningDialogControl: StatefulControl<DialogRequests['linkWarning']>
  reportDialogControl: StatefulControl<DialogRequests['report']>
  postSettingsDialogControl: StatefulControl<DialogRequests['postSettings']>
}

const Controls = createContext<GlobalDialogControls | null>(null)
Controls.displayName = 'GlobalDialogControlsContext'

/** Holds the controls of the dialogs that any screen may open. */
export function Provider({children}: {children?: ReactNode}) {
  const mutedWordsDialogControl = useDialogControl({loadsLater: true})
  const signinDialogControl = useDialogControl({loadsLater: true})
  const inAppBrowserConsentControl =
    useStatefulDialogControl<DialogRequests['inAppBrowserConsent']>()
  const emailDialogControl = useStatefulDialogControl<DialogRequests['email']>()
  const linkWarningDialogControl = useStatefulDialogControl<DialogRequests['linkWarning']>()
  const reportDialogControl = useStatefulDialogControl<DialogRequests['report']>()
  const postSettingsDialogControl = useStatefulDialogControl<DialogRequests['postSettings']>()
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

export const useEmailDialogControl = () => useGlobalDialogsControlContext().emailDialogControl
