import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationAction,
  StackActions,
} from '@react-navigation/native'
import {IS_GAMES_APP, IS_NATIVE} from '@/env'
import {logger} from '@/logger'
import type {TabRoute} from '../routes/row'
import {TAB_ROOTS} from '../routes/v1'
import type {AppParams} from './params'

/** The app's one navigation container, for code that has no screen around it. */
export const navigationRef = createNavigationContainerRef<AppParams>()

export type Args<Name extends keyof AppParams> = undefined extends AppParams[Name]
  ? [name: Name, params?: AppParams[Name]]
  : [name: Name, params: AppParams[Name]]

/** Runs at once, or when the navigators are there: a tapped push can be what starts the app. */
export function whenReady(action: () => void) {
  if (navigationRef.isReady()) return action()
  const stop = navigationRef.addListener('ready', () => {
    stop()
    action()
  })
}

/** Opens a screen from anywhere, in the tab that is shown. */
export function navigate<Name extends keyof AppParams>(...[name, params]: Args<Name>) {
  whenReady(() => navigationRef.dispatch(CommonActions.navigate(name, params)))
}

/** Opens a screen above the one in front, even where that is another of its kind. */
export function push<Name extends keyof AppParams>(name: Name, params?: AppParams[Name]) {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.push(name, params))
}

/**
 * Opens a page of a tab in place of what lies above it there. A form that would be lost asks first, as on any other
 * way out: of `pop` in the parameters of a tab it would hear nothing.
 */
export function backTo(tab: TabRoute, name: string, params?: object) {
  whenReady(() => {
    const target = navigationRef.getRootState()?.routes.find(route => route.name === tab)
      ?.state?.key
    if (!target) {
      const page = {screen: name, params, initial: false}
      return navigationRef.dispatch(CommonActions.navigate(tab, page))
    }
    navigationRef.dispatch(CommonActions.navigate(tab))
    navigationRef.dispatch({...CommonActions.navigate(name, params, {pop: true}), target})
  })
}

/** For what no open stack has: a tab's first screen is reached through its tab, from wherever it is asked for. */
export function openInItsTab({type, payload, target}: NavigationAction) {
  // It was for one stack alone, and the page that it came from has gone.
  if (target) return
  const {name, params}: {name?: string; params?: object} = payload ?? {}
  const tab = (Object.keys(TAB_ROOTS) as TabRoute[]).find(key => TAB_ROOTS[key] === name)
  if (tab) backTo(tab, TAB_ROOTS[tab], params)
  else logger.warn('navigation: nothing to open', {type, name})
}

/** Brings the app back to a tab, at its first screen. */
export const resetToTab = (tab: TabRoute) => backTo(tab, TAB_ROOTS[tab])

const START = IS_GAMES_APP ? 'Games' : IS_NATIVE ? 'HomeTab' : 'Home'
const LONGEST_RESET_MS = 1000

/** Starts the navigators over. Settles once they have. */
export function reset(): Promise<void> {
  if (!navigationRef.isReady()) return Promise.resolve()
  const applied = new Promise<void>(resolve => {
    const done = () => {
      stop()
      clearTimeout(timer)
      resolve()
    }
    const stop = navigationRef.addListener('state', done)
    const timer = setTimeout(done, LONGEST_RESET_MS)
  })
  navigationRef.dispatch(CommonActions.reset({index: 0, routes: [{name: START}]}))
  return applied
}
