import {type ComponentProps, memo} from 'react'
import {View} from 'react-native'
import Animated from 'react-native-reanimated'

export const ScrollView = Animated.ScrollView

/** It is drawn anew only when it is given something else. */
export const FlatList_INTERNAL = memo(Animated.FlatList) as unknown as typeof Animated.FlatList

/** On a wide screen it keeps its content in the middle; a phone needs no layout of its own. */
export const CenteredView = (props: ComponentProps<typeof View>) => <View {...props} />
