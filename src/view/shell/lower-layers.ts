import {useEffect} from 'react'
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import {useDialogStateControlContext} from '@/components/Dialog/registry'
import {closeAllActiveElements, openSigninDialog} from '@/state/session/slots'
import {registerFloating, useCloseAllActiveElements} from '@/state/shell/navigation/floating'

/** Lends the layers below what only the mounted app can do. */
export function useLowerLayers() {
  const {closeAllDialogs} = useDialogStateControlContext()
  const {signinDialogControl} = useGlobalDialogsControlContext()
  const closeAll = useCloseAllActiveElements()
  useEffect(() => {
    const ends = [
      registerFloating('dialog', {close: closeAllDialogs}),
      closeAllActiveElements.fill(closeAll),
      openSigninDialog.fill(() => signinDialogControl.open()),
    ]
    return () => {
      for (const end of ends) end()
    }
  }, [closeAllDialogs, closeAll, signinDialogControl])
}
