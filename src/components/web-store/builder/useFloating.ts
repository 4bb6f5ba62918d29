import type {LayoutChangeEvent} from 'react-native'
import {useAnimatedScrollHandler, useAnimatedStyle, useSharedValue} from 'react-native-reanimated'

/**
 * Keeps the button that ends a long group in sight, `above` so much at the foot of the page, until its own
 * place comes into view.
 */
export function useFloating(isOn: boolean, above: number) {
  const scrolled = useSharedValue(0)
  const height = useSharedValue(0)
  const end = useSharedValue(0)
  const onScroll = useAnimatedScrollHandler(({contentOffset}) => {
    scrolled.set(contentOffset.y)
  })
  const button = useAnimatedStyle(() => {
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
    /** For the view that holds all of the group: a browser tells of new heights, not of new places. */
    onGroup: ({nativeEvent: {layout}}: LayoutChangeEvent) => end.set(layout.y + layout.height),
    button,
  }
}
