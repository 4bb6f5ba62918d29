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
