import {useAppState} from '@/platform/app-state'
import {isVideoFullscreen} from '@/platform/video-fullscreen'
import {useIsHidden} from '@/state/shell/layers'
import {useIsScreenInFront} from '@/state/shell/navigation/in-front'

/** A video plays while its screen can be seen: menus and sheets over it don't stop it. */
export function useIsVideoInFront(): boolean {
  const isScreenInFront = useIsScreenInFront()
  const isFullscreen = isVideoFullscreen.useValue()
  const isActive = useAppState() === 'active' || isFullscreen
  return !useIsHidden() && isScreenInFront && isActive
}
