import {
  CommonActions,
  type NavigationAction,
  type NavigationState,
  type PartialState,
  StackActions,
} from '@react-navigation/native'
import {closeAskField} from '@/state/assistant/threads'
import {emitSoftReset} from '@/state/shell/navigation/events'
import {getCurrentRoute} from '@/state/shell/routes/state'
import {V1_TABS} from '@/state/shell/routes/v1'

type TabRoute = keyof typeof V1_TABS
type AnyState = NavigationState | PartialState<NavigationState>

interface TabNavigation {
  dispatch(action: NavigationAction): void
  navigate(name: string): void
}

/**
 * A press on the seat whose first screen shows asks that screen to start over. Every other press ends at
 * the first screen of its tab, wherever the tab was left. `state` is the whole app's: the tab navigator's
 * own doesn't know a stack that a link has filled at the start.
 */
export function pressSeat(
  navigation: TabNavigation,
  state: AnyState,
  tab: TabRoute,
  dedupe: (action: () => void, of: string) => void,
) {
  const open = state.routes[state.index ?? 0]
  const shown = getCurrentRoute(state).name
  // The tab counts as well as the screen: other tabs can show a screen of that name, too.
  const isOpen = open?.name === tab
  if (isOpen && (shown === V1_TABS[tab] || shown === tab)) return emitSoftReset()

  const stack = state.routes.find(({name}) => name === tab)?.state
  dedupe(() => {
    if (stack) closeAskField(stack.routes[0]?.key)
    const toRoot = stack?.key && backToRoot(stack, V1_TABS[tab])
    if (toRoot) navigation.dispatch({...toRoot, target: stack.key})
    if (!isOpen) navigation.navigate(tab)
  }, tab)
}

/** A link can open a tab without its first screen below: then there is nothing to go back to. */
function backToRoot({routes, index = 0}: AnyState, root: string): NavigationAction | undefined {
  if (routes[0]?.name !== root) return CommonActions.reset({index: 0, routes: [{name: root}]})
  return index > 0 ? StackActions.popToTop() : undefined
}
