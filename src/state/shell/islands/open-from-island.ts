import {StackActions} from '@react-navigation/native'
import {useEffect} from 'react'
import {navigate, navigationRef} from '../navigation/ref'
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

/**
 * Opens a stack screen that grows out of an island; on the current tab, as any other, without one. With
 * `returns`, back from it leads to the island again; so does a flight.
 */
export function openFromIsland<Name extends keyof RouteParams>(
  island: string,
  route: Name,
  params?: RouteParams[Name],
  landing?: string,
  returns = Boolean(landing),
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
      push({island, islandLanding: landing, islandReturns: returns})
    },
  })
}

/** For what stands on screens and in islands alike: the screen comes in front of either, and back undoes it. */
export function openInFront<Name extends keyof RouteParams>(
  route: Name,
  params: RouteParams[Name],
) {
  const island = [...hosts.keys()].at(-1)
  if (island) openFromIsland(island, route, params, undefined, true)
  else (navigate as (route: Name, params: object | undefined) => void)(route, params)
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

interface IslandParams {
  island?: string
  islandLanding?: string
  islandReturns?: boolean
}

/** Stands beside a screen: an island stays over it until it is drawn. */
export function useIslandArrival({island}: IslandParams = {}) {
  useEffect(() => {
    if (!island) return
    let frame = requestAnimationFrame(() => {
      frame = requestAnimationFrame(() => arrivals.get(island)?.())
    })
    return () => cancelAnimationFrame(frame)
  }, [island])
}

type Return = (covered: () => void) => void
const returns = new Map<string, Return>()

/** An island that can be opened again says how: it covers the screen, which then goes. */
export function registerIslandReturn(name: string, comeBack: Return) {
  returns.set(name, comeBack)
  return () => {
    if (returns.get(name) === comeBack) returns.delete(name)
  }
}

interface Removal {
  data: {action: {type: string; payload?: object}}
  preventDefault: () => void
}
interface Screen {
  route: {key: string; params?: object}
  navigation: {dispatch: (action: Removal['data']['action']) => void}
}

/** The screens that are on their way out under their island. */
const covered = new Set<string>()

const isBack = ({type, payload}: Removal['data']['action']) =>
  type === 'GO_BACK' || (type === 'POP' && ((payload as {count?: number})?.count ?? 1) === 1)

/**
 * Every stack has them. Back from a screen that an island has flown to leads to the island again: it
 * comes into view over the screen before that leaves.
 */
export const islandScreenListeners = ({route, navigation}: Screen) => ({
  beforeRemove(event: Removal) {
    const {
      island,
      islandLanding,
      islandReturns = !!islandLanding,
    }: IslandParams = route.params ?? {}
    const comeBack = island && islandReturns ? returns.get(island) : undefined
    const {action} = event.data
    if (!comeBack || !isBack(action) || covered.delete(route.key)) return
    event.preventDefault()
    comeBack(() => {
      covered.add(route.key)
      navigation.dispatch(action)
    })
  },
})
