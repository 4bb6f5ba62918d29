import {CommonActions, StackActions} from '@react-navigation/native'
import {useEffect, useEffectEvent} from 'react'
import {IS_GAMES_APP} from '@/env'
import {onLink} from '@/platform/links'
import {dropHeldRoute} from '@/state/account/logged-out/gate'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {closeFloating} from '@/state/shell/navigation/floating'
import {backTo, navigationRef} from '@/state/shell/navigation/ref'
import {matchPath} from '@/state/shell/routes/match'
import type {TabRoute} from '@/state/shell/routes/row'
import {openable} from '@/state/shell/routes/v1'
import {pathOfLink} from './address'
import {keepEarlyLink} from './early-link'
import {getStartLink} from './start-link'
import {getStateFromPath, type LinkState} from './state-from-path'

let hasStarted = false
const takeEarlyLink = keepEarlyLink()
/** For `useIntentLinks`. Its own module may be read only when the first screen is there. */
export const takeEarlyIntent = keepEarlyLink()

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
  const state = getStateFromPath(path)
  // The games edition has its first page alone for what it can't show: nobody leaves a match for that.
  return IS_GAMES_APP && state?.routes.length === 1 ? undefined : state
}

type Page = Pick<LinkState['routes'][number], 'name' | 'params'>

const said = (params: object = {}) => JSON.stringify(params)

/** What is new stands at their top. */
const LISTS = ['Notifications', 'MyPurchases', 'MyQuotes', 'SellerQuotes', 'Schedule']

/** Above what is open. A page that is open already hears that it was asked for again, and a list begins anew. */
function toPage({name, params}: Page, top: Page | undefined) {
  const isOpen = top?.name === name && said(top.params) === said(params)
  if (!isOpen) return StackActions.push(name, params)
  return LISTS.includes(name)
    ? StackActions.replace(name, params)
    : CommonActions.navigate(name, params)
}

/** People's pages open above a match. Any other page of the games edition is open once. */
const PEOPLE = ['GamerProfile', 'Profile']

/** Opens a screen in the running app: above what its tab shows, and never in place of it. */
export function openState({routes}: LinkState) {
  // Who signs in there wants that page, and not the one that was held before.
  dropHeldRoute()
  const {name: tab, state} = routes.at(-1)!
  const inTab = state?.routes
  const page = (inTab ?? routes).at(-1)!
  const {name, params} = page
  const open = navigationRef.getRootState()?.routes
  if (!inTab) {
    const isPerson = PEOPLE.includes(name)
    return navigationRef.dispatch(
      isPerson ? toPage(page, open?.at(-1)) : CommonActions.navigate(name, params, {pop: true}),
    )
  }

  const mounted = open?.find(route => route.name === tab)?.state
  const isRoot = inTab.length === 1
  if (isRoot || !mounted?.key) return backTo(tab as TabRoute, name, params)
  navigationRef.dispatch({...toPage(page, mounted.routes.at(-1)), target: mounted.key})
  navigationRef.dispatch(CommonActions.navigate(tab))
}

/** Follows the links that reach the running app. What floats over the screens would hide the new one. */
export function useDeepLinks() {
  const {setShowLoggedOut, clearRequestedAccount} = useLoggedOutViewControls()
  const follow = useEffectEvent((link: string) => {
    const state = stateOfLink(link)
    if (!state) return
    if (!closeFloating('link', undefined, () => follow(link))) return
    setShowLoggedOut(false)
    clearRequestedAccount()
    openState(state)
  })
  useEffect(() => {
    const early = takeEarlyLink()
    if (early) follow(early)
    return onLink(link => follow(link))
  }, [])
}
