import type {NavigationState, PartialState} from '@react-navigation/native'

export type AnyState = NavigationState | PartialState<NavigationState>
interface AnyRoute {
  name: string
  params?: object
}

/** Where the focused screen lies, seen from one tab. */
export enum TabState {
  InsideAtRoot,
  Inside,
  Outside,
}

const focused = ({routes, index = 0}: AnyState) => routes[index]

/** The screen that is shown, however deep it lies. */
export function getCurrentRoute(state?: AnyState): AnyRoute {
  if (!state) return {name: 'Home'}
  let route = focused(state)!
  while (route.state?.routes && typeof route.state.index === 'number') {
    route = focused(route.state as AnyState)!
  }
  return route
}

export const isTab = (current: string, route: string) =>
  current === route || current === `${route}Tab` || current === `${route}Inner`

/** `tab` is a base name: "Home", "Messages", "AI", "Market" or "MyProfile". */
export function getTabState(state: AnyState | undefined, tab: string): TabState {
  if (!state) return TabState.Outside
  if (isTab(getCurrentRoute(state).name, tab)) return TabState.InsideAtRoot
  return isTab(focused(state)!.name, tab) ? TabState.Inside : TabState.Outside
}

const ROOTS = ['Home', 'Search', 'Messages', 'Notifications', 'MyProfile', 'Explore', 'Market']

/** For a bar that asks of any tab; the app's own road is `getTabState`. */
export function isStateAtTabRoot(state: AnyState | undefined): boolean {
  if (!state) return true
  const {name} = getCurrentRoute(state)
  return ROOTS.some(root => isTab(name, root))
}

interface Nested<Navigation> {
  getParent(): Navigation | undefined
}

/** For what has a screen's own navigation in hand; the app's own road is `navigationRef`. */
export function getRootNavigation<Navigation extends Nested<Navigation>>(
  navigation: Navigation,
): Navigation {
  const parent = navigation.getParent()
  return parent ? getRootNavigation(parent) : navigation
}

/** A state for a link. The last route of each level is the one that is shown. */
export function buildStateObject(
  stack: string,
  route: string,
  params?: object,
  below: AnyRoute[] = [],
): PartialState<NavigationState> {
  const top: AnyRoute = {name: route, params}
  if (stack === 'Flat') return {routes: [top]}
  return {routes: [{name: stack, state: {routes: [...below, top]}}]}
}
