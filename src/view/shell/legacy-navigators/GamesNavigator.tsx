/*
 * Builds a native stack from the route table: the names are filtered by edition once as the module
 * loads, each is turned into a screen when the navigator first mounts, and the stack starts at
 * `Games`.
 */
import type {NativeStackNavigatorProps} from '@react-navigation/native-stack'
import {useState} from 'react'
import {routeNames, routeOf} from '@/state/shell/routes/table'
import {createNativeStackNavigatorWithAuth} from '../gated-stack/gated-stack'
import {screenFor} from './common-screens'
import {useStackProps} from './stack-props'

/**
 * Made once for the module. A stack made during render would be a new component type each time,
 * and React would remount all the screens under it.
 */
const Stack = createNativeStackNavigatorWithAuth()

/**
 * Routes marked `games` or `both` stay. A route without an edition falls back to an empty string,
 * which is not in the list, and drops out.
 */
const gamesRoutes = routeNames.filter(name =>
  ['games', 'both'].includes(routeOf(name)?.edition ?? ''),
)

/** The games edition: one stack above the games. */
export function GamesNavigator({layout}: Pick<NativeStackNavigatorProps, 'layout'>) {
  // The initializer runs on the first render only, so later renders hand the navigator the same
  // screen elements instead of new ones.
  const [screens] = useState(() => gamesRoutes.map(name => screenFor(Stack, name)))
  return (
    <Stack.Navigator initialRouteName="Games" layout={layout} {...useStackProps()}>
      {screens}
    </Stack.Navigator>
  )
}
