import type {NavigationState, PartialState} from '@react-navigation/native'
import {IS_GAMES_APP, IS_INTERNAL} from '@/env'
import {IS_MIRVAK_V1} from '@/env/scope'
import {WEB_HOST} from '@/lib/links/hosts'
import {isBelowStores} from '@/lib/links/urls'
import type {LinkParams} from './match'
import type {TabRoute} from './row'
import {type AnyState, buildStateObject, getCurrentRoute, getTabState, TabState} from './state'
import {type RouteName, routeNames, routeOf} from './table'

/** The main edition's seats, in the order of the bar. */
export const V1_SEATS = [
  {key: 'today', tab: 'HomeTab'},
  {key: 'orders', tab: 'MessagesTab'},
  {key: 'ask', tab: 'AITab'},
  {key: 'shop', tab: 'MarketTab'},
  {key: 'you', tab: 'MyProfileTab'},
] as const

/** Each tab's first screen. */
export const V1_TABS = {
  HomeTab: 'Today',
  MessagesTab: 'Orders',
  AITab: 'AskMirvak',
  MarketTab: 'ShopHome',
  MyProfileTab: 'MyProfile',
} as const satisfies {[tab in TabRoute]: RouteName}

/** The same for `TabsNavigator`, which no edition uses. */
const OLDER_TABS = {
  HomeTab: 'Home',
  MessagesTab: 'Messages',
  AITab: 'AskMirvak',
  MarketTab: 'Market',
  MyProfileTab: 'MyProfile',
} as const satisfies {[tab in TabRoute]: RouteName}

export const TAB_ROOTS = IS_MIRVAK_V1 ? V1_TABS : OLDER_TABS

const inV1 = (name: RouteName) => [undefined, 'both'].includes(routeOf(name)?.edition)

const inEither = routeNames.filter(inV1)

/** What only internal builds of the main edition open, and what all of them do. */
export const V1_INTERNAL = inEither.filter(name => routeOf(name)?.internal)
export const V1_ROUTES = inEither.filter(name => !V1_INTERNAL.includes(name))

const ownScreens: string[] = [...Object.values(V1_TABS), 'WebLink']

/** What every stack of the main edition can show above its first screen. */
export const V1_COMMON = V1_ROUTES.filter(name => !ownScreens.includes(name))

const allowed = new Set<string>([
  ...V1_ROUTES,
  ...(IS_INTERNAL ? V1_INTERNAL : []),
  ...Object.keys(V1_TABS),
])

export const isV1Route = (name: string) => allowed.has(name)

/** What the games edition has. */
export const isGamesRoute = (name: string) =>
  ['games', 'both'].includes(routeOf(name)?.edition ?? '')

/** Features ask this before they offer a way to a screen. */
export const canOpen = (name: string) =>
  IS_GAMES_APP ? isGamesRoute(name) : !IS_MIRVAK_V1 || isV1Route(name)

/** Pages of other layouts that are rooms of Home here. */
const ROOMS_OF_HOME: {[name in RouteName]?: string} = {Explore: 'explore', Watch: 'watch'}

/** What a link to a screen opens here: a text can name any, also those that only internal builds open. */
export function openable<Params extends object>(
  name: RouteName,
  params: Params,
): [RouteName, Params | LinkParams] {
  const room = IS_MIRVAK_V1 && ROOMS_OF_HOME[name]
  if (room) return ['Home', {room}]
  return canOpen(name) ? [name, params] : ['NotFound', {}]
}

const V1_ROOM_TABS: {[room: string]: string[] | undefined} = {
  'my-availability': [],
  bookings: ['calendar', 'bookings', 'hours'],
  orders: ['all'],
  catalog: ['products', 'services'],
  money: ['overview'],
  team: [],
  analytics: [],
  'store-settings': ['store'],
}

/** Whether a room of the studio offers one of its inner tabs. */
export const canOpenTab = (room: string, tab: string) =>
  !IS_MIRVAK_V1 || (Object.hasOwn(V1_ROOM_TABS, room) && V1_ROOM_TABS[room]!.includes(tab))

/**
 * As `getTabState`, for tabs that begin at a screen of another name. For what asks by a tab's name; the
 * app's own road is `press.ts`.
 */
export function v1TabState(state: AnyState | undefined, tab: string): TabState {
  const root = V1_TABS[`${tab}Tab` as TabRoute]
  const atRoot =
    state &&
    root &&
    state.routes[state.index ?? 0]?.name === `${tab}Tab` &&
    getCurrentRoute(state).name === root
  return atRoot ? TabState.InsideAtRoot : getTabState(state, tab)
}

/**
 * Whether a row must be reversed to run in the wanted direction on this phone. The app's own road is
 * `useReading`.
 */
export const flipRow = (wantedRTL: boolean, currentRTL: boolean) => wantedRTL !== currentRTL

/** The text on a badge: nothing for none. */
export const seatCount = (n: number) => (n <= 0 ? undefined : n > 99 ? '99+' : String(n))

/** Pages that we wrote on our own site: the only ones that a link into the app may open in the browser above it. */
export function isV1WebUrl(url: string): boolean {
  try {
    const {protocol, host, username, password} = new URL(url)
    const isOwn = protocol === 'https:' && host === WEB_HOST && !username && !password
    return isOwn && !isBelowStores(url)
  } catch {
    return false
  }
}

/** The site's front page is the app's first seat; the rooms of Home lie behind a door of it. */
const isFrontPage = (path: string) => /^\/*([?#]|$)/.test(path)

/** What a link opens. */
export const v1StateFromPath = (path: string, name: RouteName, params: LinkParams) =>
  v1State(isFrontPage(path) ? 'Today' : name, params)

/** A screen in the tab where it belongs, with that tab's first screen below. */
export function v1State(name: RouteName, params: object = {}): PartialState<NavigationState> {
  const [asked, given] = openable(name, params)
  const route = asked === 'NotFound' ? 'Today' : asked
  const tab = routeOf(route)?.tab ?? 'HomeTab'
  const root = V1_TABS[tab]
  if (route === root) return buildStateObject(tab, root, given)
  return buildStateObject(tab, route, given, [{name: root}])
}
