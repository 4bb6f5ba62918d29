import {createContext, type ReactNode, type RefObject, useContext, useState} from 'react'
import type {Store} from '@/base/store'

export interface DialogHandle {
  open(): void
  /** The callback runs once the dialog has closed. */
  close(callback?: () => void): void
  isOpen?(): boolean
}

/** Where no dialog is mounted, there is nothing to open or to close. */
export const absentDialog: DialogHandle = {open() {}, close() {}}

/** For dialogs that load when they are first opened: the press is kept in `awaited` until they are there. */
export const awaitedDialog = (awaited: Store<boolean>): DialogHandle => ({
  open: () => awaited.set(true),
  close(callback) {
    awaited.set(false)
    callback?.()
  },
})

type ActiveDialogs = RefObject<Map<string, RefObject<DialogHandle>>>

const createRegistry = (): ActiveDialogs => ({current: new Map()})

const DialogStateContext = createContext({activeDialogs: createRegistry()})
DialogStateContext.displayName = 'DialogStateContext'

/** Holds the controls of every dialog that a mounted view could open. */
export function Provider({children}: {children?: ReactNode}) {
  const [value] = useState(() => ({activeDialogs: createRegistry()}))
  return <DialogStateContext.Provider value={value}>{children}</DialogStateContext.Provider>
}

export const useDialogStateContext = () => useContext(DialogStateContext)

/** For what closes dialogs alone; the app's own road is `closeLayers`, which closes all that floats. */
export function useDialogStateControlContext() {
  const {activeDialogs} = useDialogStateContext()
  return {
    /** Tells whether one was open. */
    closeAllDialogs(): boolean {
      const open = [...activeDialogs.current.values()].filter(dialog => dialog.current.isOpen?.())
      for (const dialog of open) dialog.current.close()
      return open.length > 0
    },
  }
}
