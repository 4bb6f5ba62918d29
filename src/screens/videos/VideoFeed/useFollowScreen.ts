import type {NavigationState, PartialState} from '@react-navigation/native'
import {useEffect} from 'react'
import {navigationRef} from '@/state/shell/navigation/ref'
import {
  type ActiveVideoLightbox,
  closeVideoLightbox,
  getVideoLightbox,
  parkVideoLightbox,
  unparkVideoLightbox,
} from '@/state/videos/lightbox'

type State = NavigationState | PartialState<NavigationState>

const holds = (state: State | undefined, key: string | undefined): boolean =>
  state?.routes.some(route => route.key === key || holds(route.state as State | undefined, key)) ??
  false

const isInFront = ({screen}: ActiveVideoLightbox) => navigationRef.getCurrentRoute()?.key === screen

/** What has not left the screen by then has opened nothing over it. */
const LEAVES_WITHIN_MS = 1000

/** The lightbox belongs to the screen over which it opened: it comes back, and ends, with that. */
export function useFollowScreen({id, isParked}: ActiveVideoLightbox) {
  useEffect(
    () =>
      navigationRef.addListener('state', () => {
        const open = getVideoLightbox()
        if (!open) return
        if (isInFront(open)) unparkVideoLightbox()
        else if (holds(navigationRef.getRootState(), open.screen)) parkVideoLightbox()
        else closeVideoLightbox()
      }),
    [],
  )
  useEffect(() => {
    if (!isParked) return
    const timer = setTimeout(() => {
      const open = getVideoLightbox()
      if (open?.id === id && isInFront(open)) closeVideoLightbox()
    }, LEAVES_WITHIN_MS)
    return () => clearTimeout(timer)
  }, [id, isParked])
}
