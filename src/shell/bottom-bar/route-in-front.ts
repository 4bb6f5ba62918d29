import {useEffect, useState, useSyncExternalStore} from 'react'
import {afterFrame} from '@/base/after-frame'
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

/** The same, told once its screen is on the glass: the bar isn't drawn in the frame in which one opens or closes. */
export function useRouteOnGlass() {
  const [route, setRoute] = useState(read)
  useEffect(() => {
    let forget = () => {}
    const follow = () => {
      forget()
      forget = afterFrame(() => setRoute(read()))
    }
    follow()
    const stop = subscribe(follow)
    return () => {
      forget()
      stop()
    }
  }, [])
  return route ?? ''
}
