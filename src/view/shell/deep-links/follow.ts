import {CommonActions, StackActions} from '@react-navigation/native'
import {useEffect, useEffectEvent} from 'react'
import {onLink} from '@/platform/links'
import {useLoggedOutViewControls} from '@/state/shell/logged-out/view'
import {useCloseAllActiveElements} from '@/state/shell/navigation/floating'
import {navigationRef} from '@/state/shell/navigation/ref'
import {matchPath} from '@/state/shell/routes/match'
import {openable} from '@/state/shell/routes/v1'
import {pathOfLink} from './address'
import {getStartLink} from './start-link'
import {getStateFromPath, type LinkState} from './state-from-path'

let hasStarted = false

/** What the app starts with, when a link started it. A new language builds the screens again, not the link. */
export async function getStartState(): Promise<LinkState | undefined> {
  if (hasStarted) return undefined
  hasStarted = true
  const link = await getStartLink().catch(() => undefined)
  const path = link && pathOfLink(link)
  return path ? getStateFromPath(path) : undefined
}

/** What a link opens in the running app. One that names no screen leaves people where they are. */
export function stateOfLink(link: string): LinkState | undefined {
  const path = pathOfLink(link)
  if (!path || openable(...matchPath(path))[0] === 'NotFound') return undefined
  return getStateFromPath(path)
}

/** Opens a screen in the running app: above what its tab shows, and never in place of it. */
export function openState({routes}: LinkState) {
  const {name: tab, state} = routes.at(-1)!
  const inTab = state?.routes
  const {name, params} = (inTab ?? routes).at(-1)!
  if (!inTab) return navigationRef.dispatch(CommonActions.navigate(name, params, {pop: true}))

  const tabs = navigationRef.getRootState()?.routes
  const mounted = tabs?.find(route => route.name === tab)?.state?.key
  const isRoot = inTab.length === 1
  if (!mounted) {
    const target = isRoot ? undefined : {screen: name, params, initial: false}
    return navigationRef.dispatch(CommonActions.navigate(tab, target))
  }
  const move = isRoot ? StackActions.popToTop() : StackActions.push(name, params)
  navigationRef.dispatch({...move, target: mounted})
  navigationRef.dispatch(CommonActions.navigate(tab))
}

/** Follows the links that reach the running app. What floats over the screens would hide the new one. */
export function useDeepLinks() {
  const closeAll = useCloseAllActiveElements()
  const {setShowLoggedOut} = useLoggedOutViewControls()
  const follow = useEffectEvent((link: string) => {
    const state = stateOfLink(link)
    if (!state) return
    closeAll()
    setShowLoggedOut(false)
    openState(state)
  })
  useEffect(() => onLink(link => follow(link)), [])
}
