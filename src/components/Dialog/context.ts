import {createContext, type RefObject, useContext, useEffect, useId, useState} from 'react'
import {createStore, type Store} from '@/base/store'
import {BottomSheetSnapPoint} from '@/components/BottomSheet/snap'
import {absentDialog, awaitedDialog, type DialogHandle, registerDialog} from './registry'

export interface DialogControl {
  ref: RefObject<DialogHandle>
  /** Whether a dialog that `loadsLater` was opened before it was there. */
  awaited?: Store<boolean>
  open(): void
  close(callback?: () => void): void
  /** Set by hosts that show a dialog's content without a sheet of its own. */
  isOpen?: boolean
}

export interface DialogContextValue {
  /** Closes the dialog around; the callback runs once it has closed. */
  close(callback?: () => void): void
  IS_NATIVEDialog: boolean
  nativeSnapPoint: BottomSheetSnapPoint
  disableDrag: boolean
  setDisableDrag(disabled: boolean): void
  isWithinDialog: boolean
}

export const Context = createContext<DialogContextValue>({
  close() {},
  IS_NATIVEDialog: false,
  nativeSnapPoint: BottomSheetSnapPoint.Hidden,
  disableDrag: false,
  setDisableDrag() {},
  isWithinDialog: false,
})
Context.displayName = 'DialogContext'

export const useDialogContext = () => useContext(Context)

/** A dialog that `loadsLater` opens as soon as it is there. */
export function createDialogControl({loadsLater = false} = {}): DialogControl {
  const awaited = createStore(false)
  const ref = {current: loadsLater ? awaitedDialog(awaited) : absentDialog}
  return {
    ref,
    awaited,
    open: () => ref.current.open(),
    close: callback => ref.current.close(callback),
  }
}

/** What a view opens and closes the dialog with that it declares beside it. */
export function useDialogControl(options?: {loadsLater?: boolean}): DialogControl {
  const id = useId()
  const [control] = useState(() => createDialogControl(options))
  useEffect(() => registerDialog(id, control.ref), [id, control])
  return control
}
