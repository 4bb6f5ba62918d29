import {IS_GAMES_APP} from '@/env'
import {readLastActiveAccount} from '@/state/session/start'
import {type RouteName, routeOf} from '@/state/shell/routes/table'
import {TAB_ROOTS} from '@/state/shell/routes/v1'
import {LoggedOut} from './account/gated-stack/surfaces'
import {getStartState} from './deep-links/follow'
import type {LinkState} from './deep-links/state-from-path'
import {screenOf} from './screens'

const FIRST = IS_GAMES_APP ? 'Games' : TAB_ROOTS.HomeTab

function shownBy({routes}: LinkState): RouteName {
  const {name, state} = routes.at(-1)!
  return state ? shownBy(state as LinkState) : (name as RouteName)
}

let begun: Promise<LinkState | undefined> | undefined

/** Begins to load the first screen while the rest of the start-up is still under way. */
export function beginStart() {
  begun = loadStart()
}

/** Where the app starts. What is shown there has been loaded by then. */
export function findStart(): Promise<LinkState | undefined> {
  const found = begun ?? loadStart()
  begun = undefined
  return found
}

async function loadStart(): Promise<LinkState | undefined> {
  const state = await getStartState()
  const name = state ? shownBy(state) : FIRST
  const seen = readLastActiveAccount() || routeOf(name)?.access === 'everyone'
  // A screen that can't be loaded now says so where it is shown.
  await (seen ? screenOf(name) : LoggedOut).preload().catch(() => undefined)
  return state
}
