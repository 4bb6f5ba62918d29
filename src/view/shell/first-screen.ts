import {IS_GAMES_APP} from '@/env'
import {readLastActiveAccount} from '@/state/session/start'
import {type RouteName, routeOf} from '@/state/shell/routes/table'
import {TAB_ROOTS} from '@/state/shell/routes/v1'
import {getStartState} from './deep-links/follow'
import type {LinkState} from './deep-links/state-from-path'
import {LoggedOut} from './gated-stack/surfaces'
import {screenOf} from './screens'

const FIRST = IS_GAMES_APP ? 'Games' : TAB_ROOTS.HomeTab

function shownBy({routes}: LinkState): RouteName {
  const {name, state} = routes.at(-1)!
  return state ? shownBy(state as LinkState) : (name as RouteName)
}

/** Finds out where the app starts, and loads what is shown there while the account is still taken up. */
export async function findStart(): Promise<LinkState | undefined> {
  const state = await getStartState()
  const name = state ? shownBy(state) : FIRST
  const seen = readLastActiveAccount() || routeOf(name)?.access === 'everyone'
  // A screen that can't be loaded now says so where it is shown.
  await (seen ? screenOf(name) : LoggedOut).preload().catch(() => undefined)
  return state
}
