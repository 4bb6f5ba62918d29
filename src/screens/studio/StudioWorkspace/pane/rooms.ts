import {type RouteName, routeOf} from '@/state/shell/routes/table'
import {isEmbedded} from './screens'

/** Who opened a pane: closing it leads back there. */
export type PaneSource = 'menu' | 'card' | 'search'

interface PaneScreen {
  key: string
  route: RouteName
}

/** The screens of a room, side by side under the workspace's header. */
export interface Pane {
  /** Names the pane: its route's title is the header's. */
  room: RouteName
  screens: readonly PaneScreen[]
  activeRoute: RouteName
  routeParams: object
  source: PaneSource
}

const ROOMS: Record<string, {room: RouteName; routes: RouteName[]}> = {
  orders: {
    room: 'OrdersHub',
    routes: ['Sales', 'OrdersCommand', 'ReturnsManagement', 'DraftOrders', 'Customers'],
  },
  catalog: {
    room: 'ProductsHub',
    routes: ['Products', 'Inventory', 'ManageCollections', 'Discounts'],
  },
  team: {room: 'TeamRoom', routes: ['TeamRoom', 'AffiliateApplications']},
  analytics: {
    room: 'Analytics',
    routes: ['Analytics', 'ContentAttribution', 'StorefrontAnalytics'],
  },
  'store-settings': {
    room: 'StoreSettings',
    routes: [
      ...(['StoreSettings', 'StorefrontWindow', 'StorefrontBuilder'] as const),
      ...(['StorefrontThemes', 'StorefrontDomains'] as const),
    ],
  },
}

const paneOf = (key: string, source: PaneSource, route?: RouteName): Pane => {
  const {room, routes} = ROOMS[key]!
  const screens = routes.map(one => ({key: one, route: one}))
  return {room, screens, source, activeRoute: route ?? routes[0]!, routeParams: {}}
}

/** A room of the studio menu. Rooms that have a frame of their own have no pane. */
export const paneOfRoom = (key: string) =>
  Object.hasOwn(ROOMS, key) ? paneOf(key, 'menu') : undefined

/** A page of the studio, among those that belong with it. */
export function paneOfRoute(route: RouteName, source: PaneSource): Pane | undefined {
  const key = isEmbedded(route)
    ? Object.keys(ROOMS).find(room => ROOMS[room]!.routes.includes(route))
    : undefined
  return key ? paneOf(key, source, route) : undefined
}

/** The pane with another of its screens in front. */
export function withScreen(pane: Pane, key: string): Pane {
  const screen = pane.screens.find(one => one.key === key)
  if (!screen) return pane
  const {route} = screen
  // One page lists records of every kind, and is told which.
  const routeParams = route === 'EntityList' ? {schemaKey: key} : pane.routeParams
  return {...pane, activeRoute: route, routeParams}
}

export const titleOf = (route: RouteName) => routeOf(route)!.title
