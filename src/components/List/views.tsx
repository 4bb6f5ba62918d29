import type {ComponentProps} from 'react'
import {View} from 'react-native'
import Animated from 'react-native-reanimated'

export const ScrollView = Animated.ScrollView

/** On a wide screen it keeps its content in the middle; a phone needs no layout of its own. */
export const CenteredView = (props: ComponentProps<typeof View>) => <View {...props} />
