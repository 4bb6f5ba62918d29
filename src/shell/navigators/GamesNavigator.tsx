/*
 * Builds a single stack from the routes that isGamesRoute lets through, declared by screenFor
 * without a count, so their titles show no number.
 */
import type {NativeStackNavigatorProps} from '@react-navigation/native-stack'
import {useState} from 'react'
import {routeNames} from '@/state/shell/routes/table'
import {isGamesRoute} from '@/state/shell/routes/v1'
import {createNativeStackNavigatorWithAuth} from '../account/gated-stack/gated-stack'
import {screenFor} from './common-screens'
import {useStackProps} from './stack-props'

const Stack = createNativeStackNavigatorWithAuth()

/** The games edition: one stack above the games. */
export function GamesNavigator({layout}: Pick<NativeStackNavigatorProps, 'layout'>) {
  // The initializer runs once a mount, so later renders hand the stack the same elements.
  const [screens] = useState(() =>
    routeNames.filter(isGamesRoute).map(name => screenFor(Stack, name)),
  )
  return (
    <Stack.Navigator initialRouteName="Games" layout={layout} {...useStackProps()}>
      {screens}
    </Stack.Navigator>
  )
}
