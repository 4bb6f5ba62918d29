import {useEffect} from 'react'
import {useLoggedOutView, useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useBackButton} from '@/state/shell/layers'
import {pushStatusBarStyle} from '@/state/shell/status-bar/style-entries'

/** The splash is dark in every theme, so the system's bars have light icons over it. */
export function useDuskBarsWhileShown() {
  useEffect(() => pushStatusBarStyle('light'), [])
}

/** The back button leaves the surface for guests, and forgets what it was opened for. */
export function useBackClosesSignIn() {
  const {showLoggedOut} = useLoggedOutView()
  const {setShowLoggedOut, clearRequestedAccount} = useLoggedOutViewControls()
  useBackButton(() => {
    setShowLoggedOut(false)
    clearRequestedAccount()
  }, showLoggedOut)
}
