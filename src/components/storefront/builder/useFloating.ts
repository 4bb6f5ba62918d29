import type {LayoutChangeEvent} from 'react-native'
import {useAnimatedScrollHandler, useAnimatedStyle, useSharedValue} from 'react-native-reanimated'

/**
 * Keeps a button of a long page in sight, `above` so much at its foot, until its own place comes into view. It
 * must stand directly in what scrolls.
 */
export function useFloating(isOn: boolean, above: number) {
  const scrolled = useSharedValue(0)
  const height = useSharedValue(0)
  const end = useSharedValue(0)
  const onScroll = useAnimatedScrollHandler(({contentOffset}) => {
    scrolled.set(contentOffset.y)
  })
  const style = useAnimatedStyle(() => {
    const isReady = isOn && height.get() > 0 && end.get() > 0
    const foot = scrolled.get() + height.get() - above
    return {transform: [{translateY: isReady ? Math.min(0, foot - end.get()) : 0}]}
  })
  return {
    page: {
      onScroll,
      scrollEventThrottle: 16,
      onLayout: ({nativeEvent: {layout}}: LayoutChangeEvent) => height.set(layout.height),
    },
    button: {
      style,
      onLayout: ({nativeEvent: {layout}}: LayoutChangeEvent) => end.set(layout.y + layout.height),
    },
  }
}
