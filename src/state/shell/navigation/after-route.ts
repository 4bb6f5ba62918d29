import {navigationRef} from './ref'

type Routes = ReturnType<typeof navigationRef.getRootState>

const isOpen = (name: string, state = navigationRef.getRootState()): boolean =>
  !!state?.routes.some(
    route => route.name === name || (route.state && isOpen(name, route.state as Routes)),
  )

/** Runs once a page that is about to open is no longer there. Gives what ends the wait. */
export function afterRoute(name: string, then: () => void): () => void {
  let wasOpen = isOpen(name)
  const stop = navigationRef.addListener('state', () => {
    if (isOpen(name)) wasOpen = true
    else if (wasOpen) {
      stop()
      then()
    }
  })
  return stop
}
