import {type ComponentProps, memo} from 'react'
import {View} from 'react-native'
import Animated from 'react-native-reanimated'

/** The platform's list, redrawn only when its properties change. Screens use `List`. */
export const FlatList_INTERNAL = memo(Animated.FlatList) as typeof Animated.FlatList

export const ScrollView = Animated.ScrollView

/** On a wide screen it keeps its content in the middle; a phone needs no layout of its own. */
export const CenteredView = (props: ComponentProps<typeof View>) => <View {...props} />
