import {NavigationContext} from '@react-navigation/native'
import {useContext, useSyncExternalStore} from 'react'
import {useAppState} from '@/platform/app-state'
import {isVideoFullscreen} from '@/platform/video-fullscreen'
import {useIsHidden} from '@/state/shell/layers'

/** Whether the screen around is the one in front; what stands outside of screens always is. */
function useIsScreenInFront() {
  const navigation = useContext(NavigationContext)
  return useSyncExternalStore(
    changed => {
      const stops = [
        navigation?.addListener('focus', changed),
        navigation?.addListener('blur', changed),
      ]
      return () => {
        for (const stop of stops) stop?.()
      }
    },
    () => navigation?.isFocused() ?? true,
  )
}

/** A video plays while its screen can be seen: menus and sheets over it don't stop it. */
export function useIsVideoInFront(): boolean {
  const isScreenInFront = useIsScreenInFront()
  const isFullscreen = isVideoFullscreen.useValue()
  const isActive = useAppState() === 'active' || isFullscreen
  return !useIsHidden() && isScreenInFront && isActive
}
