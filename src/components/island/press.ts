import {useContext} from 'react'
import type {GestureResponderEvent} from 'react-native'
import {IslandContext} from './context'
import type {TouchPoint} from './drag'

const pointOf = (event?: GestureResponderEvent): TouchPoint | undefined => {
  const {pageX: x, pageY: y} = event?.nativeEvent ?? {}
  return x === undefined || y === undefined ? undefined : {x, y}
}

/**
 * Everything that can be pressed in an island takes its handlers through this, so that a drag of the
 * island never fires a button: `<Pressable {...press(onPress)}>`. Elsewhere every press counts.
 */
export function useIslandPress() {
  const island = useContext(IslandContext)
  return (onPress: () => void) => ({
    onPressIn: (event?: GestureResponderEvent) => island?.pressIn(pointOf(event)),
    onPress: (event?: GestureResponderEvent) => {
      if (!island || island.isTap(pointOf(event))) onPress()
    },
  })
}
