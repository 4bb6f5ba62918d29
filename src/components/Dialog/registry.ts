import type {RefObject} from 'react'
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

/** The controls of every dialog that a mounted view could open. */
const state = {activeDialogs: {current: new Map<string, RefObject<DialogHandle>>()}}

export function registerDialog(id: string, dialog: RefObject<DialogHandle>) {
  const dialogs = state.activeDialogs.current
  dialogs.set(id, dialog)
  return () => {
    dialogs.delete(id)
  }
}

/** Tells whether one was open. */
function closeAllDialogs(): boolean {
  const open = [...state.activeDialogs.current.values()].filter(dialog => dialog.current.isOpen?.())
  for (const dialog of open) dialog.current.close()
  return open.length > 0
}
const control = {closeAllDialogs}

export const useDialogStateContext = () => state

/** For what closes dialogs alone; the app's own road is `closeLayers`, which closes all that floats. */
export const useDialogStateControlContext = () => control
