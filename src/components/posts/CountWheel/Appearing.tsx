import {type ReactNode, useEffect} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import Animated, {
  Easing,
  type EasingFunction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'

interface Props {
  /** The view's style on the way from 0 to 1. A worklet. */
  frame: (progress: number) => ViewStyle
  duration: number
  easing?: EasingFunction
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/**
 * Moves once, as it appears. The framework's own keyframes would do, but in a browser they leave the view
 * out of the layout when they end.
 */
export function Appearing({frame, duration, easing = Easing.linear, style, children}: Props) {
  const progress = useSharedValue(0)
  useEffect(() => {
    progress.set(withTiming(1, {duration, easing}))
  }, [progress, duration, easing])
  const moving = useAnimatedStyle(() => frame(progress.get()))
  return <Animated.View style={[style, moving]}>{children}</Animated.View>
}
