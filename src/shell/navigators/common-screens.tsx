import {i18n} from '@lingui/core'
import {type RouteName, routeNames, routeOf} from '@/state/shell/routes/table'
import {V1_TABS} from '@/state/shell/routes/v1'
import {zudiTitle} from '@/state/shell/status-bar/title'
import type {GatedOptions, GatedStackNavigator} from '../account/gated-stack/gated-stack'
import {screenOf} from '../screens'

/** One screen of the table, declared for a stack. `count` is what waits to be read. */
export function screenFor(
  Stack: GatedStackNavigator,
  name: RouteName,
  options?: GatedOptions,
  count?: string,
) {
  const {title, access} = routeOf(name)!
  return (
    <Stack.Screen
      key={name}
      navigationKey={name}
      name={name}
      getComponent={() => screenOf(name)}
      initialParams={name === 'MyProfile' ? {name: 'me', hideBackButton: true} : undefined}
      options={() => ({
        title: zudiTitle(i18n._(title), count),
        requireAuth: access === 'account',
        allowGuest: access === 'everyone',
        ...options,
      })}
    />
  )
}

/** Screens that are at home in one place, and never open above others. */
const ROOTS = new Set<RouteName>([...Object.values(V1_TABS), 'Start', 'WebLink'])

/** The screens that every stack can show above its first one. */
export const commonScreens = (Stack: GatedStackNavigator, count?: string) =>
  routeNames.filter(name => !ROOTS.has(name)).map(name => screenFor(Stack, name, undefined, count))

/** A stack's own screens, then the common ones that it hasn't got already. */
export function olderScreens(Stack: GatedStackNavigator, own: RouteName[], count?: string) {
  const common = commonScreens(Stack, count)
  return [
    ...own.map(name => screenFor(Stack, name, undefined, count)),
    ...common.filter(({props}) => !own.includes(props.name as RouteName)),
  ]
}
