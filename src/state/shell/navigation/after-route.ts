import {navigationRef} from './ref'

type Routes = ReturnType<typeof navigationRef.getRootState>

/** The pages of this name that are open, in whichever tab. */
const openPages = (name: string, state = navigationRef.getRootState()): string[] =>
  (state?.routes ?? []).flatMap(route => [
    ...(route.name === name ? [route.key] : []),
    ...(route.state ? openPages(name, route.state as Routes) : []),
  ])

/** Runs once a page that is about to open is no longer there. Gives what ends the wait. */
export function afterRoute(name: string, then: () => void): () => void {
  // Another tab can have one of its own.
  const others = openPages(name)
  let opened: string | undefined
  const stop = navigationRef.addListener('state', () => {
    const pages = openPages(name)
    opened ??= pages.find(key => !others.includes(key))
    if (!opened || pages.includes(opened)) return
    stop()
    then()
  })
  return stop
}
