import {useState} from 'react'
import {createStore, useStore} from '@/base/store'
import {createDialogControl, type DialogControl, useDialogControl} from './context'
import {registerDialog} from './registry'

/** A control that tells its dialog what it was opened for. */
function createStateful<T>(control: DialogControl, initialValue?: T) {
  const given = createStore(initialValue)
  return {
    control,
    given,
    open(next: T) {
      // In this order: a dialog that is just leaving clears the value of before as it is opened anew.
      control.open()
      given.set(() => next)
    },
    /** For the dialog's `onClose`: the value lives as long as the dialog is open. */
    clear: () => given.set(() => initialValue),
  }
}

const useStateful = <T>({given, ...rest}: ReturnType<typeof createStateful<T>>) => ({
  ...rest,
  value: useStore(given),
})

export function useStatefulDialogControl<T>(initialValue?: T) {
  const control = useDialogControl({loadsLater: true})
  const [own] = useState(() => createStateful(control, initialValue))
  return useStateful(own)
}

/** What a dialog is opened for. Those of features add theirs (`declare module`) beside what opens them. */
export interface DialogRequests {
  /** The address to open. */
  inAppBrowserConsent: string
  linkWarning: {href: string; displayText: string}
  report: {subject: unknown}
}

function createGlobal(name: string) {
  const control = createDialogControl({loadsLater: true})
  registerDialog(name, control.ref)
  return control
}

const createAbout = <Name extends keyof DialogRequests>(name: Name) =>
  createStateful<DialogRequests[Name]>(createGlobal(name))

/** The controls of the dialogs that any screen may open. */
export const globalDialogs = {
  mutedWordsDialogControl: createGlobal('mutedWords'),
  signinDialogControl: createGlobal('signin'),
  inAppBrowserConsentControl: createAbout('inAppBrowserConsent'),
  emailDialogControl: createAbout('email'),
  linkWarningDialogControl: createAbout('linkWarning'),
  reportDialogControl: createAbout('report'),
  postSettingsDialogControl: createAbout('postSettings'),
}

/** The same with what each was opened for. */
export const useGlobalDialogsControlContext = () => ({
  ...globalDialogs,
  inAppBrowserConsentControl: useStateful(globalDialogs.inAppBrowserConsentControl),
  emailDialogControl: useStateful(globalDialogs.emailDialogControl),
  linkWarningDialogControl: useStateful(globalDialogs.linkWarningDialogControl),
  reportDialogControl: useStateful(globalDialogs.reportDialogControl),
  postSettingsDialogControl: useStateful(globalDialogs.postSettingsDialogControl),
})

export const useEmailDialogControl = () => useGlobalDialogsControlContext().emailDialogControl
