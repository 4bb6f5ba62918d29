import {StackActions} from '@react-navigation/native'
import {navigationRef} from '../navigation/ref'
import type {RouteParams} from '../routes/table'
import {whenLandingReady} from './landing'

/** How an island leaves for a screen. */
export interface IslandExit {
  /** The flight that goes with it. */
  landing?: string
  /** Opens the screen under the island. `shown` is called once it is there, or when the time is over. */
  open: (wait: number, shown: () => void) => void
}

const hosts = new Map<string, (exit: IslandExit) => void>()

/** An open island says by which name screens open from it, and how it goes. */
export function registerIslandHost(name: string, goTo: (exit: IslandExit) => void) {
  hosts.set(name, goTo)
  return () => {
    if (hosts.get(name) === goTo) hosts.delete(name)
  }
}

/** Opens a stack screen that grows out of an island; on the current tab, as any other, without one. */
export function openFromIsland<Name extends keyof RouteParams>(
  island: string,
  route: Name,
  params?: RouteParams[Name],
  landing?: string,
) {
  const push = (more?: object) =>
    navigationRef.dispatch(StackActions.push(route, {...params, ...more}))
  const goTo = hosts.get(island)
  if (!goTo) return push()
  goTo({
    landing,
    open(wait, shown) {
      if (landing) whenLandingReady(landing, shown, wait)
      else whenScreenShown(island, shown, wait)
      push({island, islandLanding: landing})
    },
  })
}

const arrivals = new Map<string, () => void>()

function whenScreenShown(island: string, run: () => void, wait: number) {
  const once = () => {
    clearTimeout(timer)
    if (arrivals.get(island) === once) arrivals.delete(island)
    run()
  }
  const timer = setTimeout(once, wait)
  arrivals.set(island, once)
}

/** Every stack has them: an island stays over its screen until the stack shows it. */
export const islandScreenListeners = ({route}: {route: {params?: object}}) => ({
  focus() {
    const {island}: {island?: unknown} = route.params ?? {}
    const arrived = typeof island === 'string' ? arrivals.get(island) : undefined
    // The screen is the stack's from now on, and drawn with the frame after the next.
    if (arrived) requestAnimationFrame(() => requestAnimationFrame(arrived))
  },
})
