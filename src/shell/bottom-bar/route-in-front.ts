import {useSyncExternalStore} from 'react'
import {navigationRef} from '@/state/shell/navigation/ref'

function subscribe(listener: () => void) {
  const stops = [
    navigationRef.addListener('ready', listener),
    navigationRef.addListener('state', listener),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}

const read = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined)

/** The bar's own state doesn't tell: a stack that a link has filled reaches it only with the next change. */
export const useRouteInFront = () => useSyncExternalStore(subscribe, read) ?? ''
