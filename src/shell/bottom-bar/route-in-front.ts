import {useEffect, useEffectEvent, useState, useSyncExternalStore} from 'react'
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

export const routeInFront = () =>
  (navigationRef.isReady() && navigationRef.getCurrentRoute()?.name) || ''

/** The bar's own state doesn't tell: a stack that a link has filled reaches it only with the next change. */
export const useRouteInFront = () => useSyncExternalStore(subscribe, routeInFront)

/** Hears of it once its screen is on the glass: the bar isn't drawn in the frame in which one opens or closes. */
export function useOnGlass(hear: (route: string) => void) {
  const tell = useEffectEvent(() => hear(routeInFront()))
  useEffect(() => {
    let forget = () => {}
    const follow = () => {
      forget()
      forget = afterFrame(() => tell())
    }
    follow()
    const stop = subscribe(follow)
    return () => {
      forget()
      stop()
    }
  }, [])
}

/** What `of` says of the route on the glass. Nothing is drawn while it says the same. */
export function useRouteOnGlass<Told>(of: (route: string) => Told): Told {
  const [told, setTold] = useState(() => of(routeInFront()))
  useOnGlass(route => {
    const now = of(route)
    // React would remember even the same again, and draw for it later.
    if (now !== told) setTold(() => now)
  })
  return told
}
