/*
 * Connects hooks of the mounted app with state that lives outside React. One hook publishes
 * whether a rail is in use, the other fills slots with functions for closing things, for opening
 * the sign-in dialog and for keeping a birth date. What is filled on mount is taken back on
 * unmount.
 */
import {useEffect} from 'react'
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import {useDialogStateControlContext} from '@/components/Dialog/registry'
import {railInUse} from '@/components/theme/breakpoints'
import {rememberSignUp} from '@/state/age/birth-date'
import {closeAllActiveElements, openSigninDialog, rememberBirthDate} from '@/state/session/slots'
import {registerFloating, useCloseAllActiveElements} from '@/state/shell/navigation/floating'
import {
  useIsMessagesActive,
  useIsSettingsRailOpen,
  useIsStudioActive,
} from '@/state/shell/page-flags/flags'

/** The rails of wide windows leave the side navigation less room. */
export function useRailInUse() {
  // The array is built in full before it is searched, so all three hooks run on each render.
  // Joined with `||`, the later ones would be skipped once an earlier one is true, and React needs
  // the same hooks in the same order every time.
  const inUse = [useIsMessagesActive(), useIsStudioActive(), useIsSettingsRailOpen()].includes(true)
  useEffect(() => railInUse.set(inUse), [inUse])
}

/** Lends the layers below what only the mounted app can do. */
export function useLowerLayers() {
  const {closeAllDialogs} = useDialogStateControlContext()
  const {signinDialogControl} = useGlobalDialogsControlContext()
  const closeAll = useCloseAllActiveElements()
  // When one of the dependencies changes, React runs the old cleanup before this body, so the
  // former functions are withdrawn before the new ones are filled in.
  useEffect(() => {
    // Each of these calls returns the function that undoes it. A registration added here must do
    // so too, as the cleanup calls every entry.
    const ends = [
      registerFloating('dialog', {close: closeAllDialogs}),
      closeAllActiveElements.fill(closeAll),
      openSigninDialog.fill(() => signinDialogControl.open()),
      rememberBirthDate.fill(rememberSignUp),
    ]
    return () => {
      for (const end of ends) end()
    }
  }, [closeAllDialogs, closeAll, signinDialogControl])
}
