import type {NavigationState, PartialState} from '@react-navigation/native'
import {IS_GAMES_APP, IS_NATIVE} from '@/env'
import {OTHER_GAMES} from '@/env/games'
import {IS_MIRVAK_V1} from '@/env/scope'
import {SIG_TABLES} from '@/lib/voz/screen/editions'
import {gamesLinkRoutes, safeGamesLink} from '@/lib/voz/screen/links'
import {type LinkParams, matchPath} from '@/state/shell/routes/match'
import type {TabRoute} from '@/state/shell/routes/row'
import {buildStateObject} from '@/state/shell/routes/state'
import type {RouteName} from '@/state/shell/routes/table'
import {v1StateFromPath} from '@/state/shell/routes/v1'

export type LinkState = PartialState<NavigationState>

const GAMES_LINKS: RouteName[] = gamesLinkRoutes(OTHER_GAMES, SIG_TABLES)

const gamesState = (name: RouteName, params: LinkParams): LinkState => ({
  routes: [{name: 'Games'}, ...(GAMES_LINKS.includes(name) ? [{name, params}] : [])],
})

/** Where `TabsNavigator` shows a route that has no place of its own above "Home". */
const OLDER: {[name: string]: [tab: TabRoute, screen: RouteName, keepsParams?: true] | undefined} =
  {
    Search: ['HomeTab', 'Home'],
    Notifications: ['MessagesTab', 'Notifications', true],
    Home: ['HomeTab', 'Home', true],
    NotFound: ['HomeTab', 'Home'],
    Messages: ['MessagesTab', 'Messages', true],
    Market: ['MarketTab', 'Market', true],
    Explore: ['HomeTab', 'Home'],
    Shop: ['HomeTab', 'Shop', true],
  }

function olderState(name: RouteName, params: LinkParams): LinkState {
  const place = OLDER[name]
  if (!place) return buildStateObject('HomeTab', name, params, [{name: 'Home', params: {}}])
  const [tab, screen, keepsParams] = place
  return buildStateObject(tab, screen, keepsParams ? params : {})
}

interface Edition {
  games: boolean
  v1: boolean
  native: boolean
}

/** What a link opens, or nothing. `path` is its address within the app, with its query. */
export function getStateFromPath(
  path: string,
  edition: Edition = {games: IS_GAMES_APP, v1: IS_MIRVAK_V1, native: IS_NATIVE},
): LinkState | undefined {
  const [name, params] = safeGamesLink<RouteName, LinkParams[string]>(...matchPath(path))
  if (edition.games) return gamesState(name, params)
  if (path.startsWith('/intent/')) {
    return edition.native ? undefined : buildStateObject('Flat', 'Home', params)
  }
  if (edition.v1) return v1StateFromPath(path, name, params)
  return edition.native ? olderState(name, params) : buildStateObject('Flat', name, params)
}
