import {type ReactNode, useEffect} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import {useA11y} from '@/state/device/a11y'

interface Props {
  /** How far below its place it begins. */
  from: number
  duration: number
  delay?: number
  /** It was there before: a list draws its rows anew as they come back into sight. */
  isOld?: boolean
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Comes into sight as it rises to its place. */
export function Enter({from, duration, delay = 0, isOld = false, style, children}: Props) {
  const {reduceMotionEnabled} = useA11y()
  const at = useSharedValue(isOld || reduceMotionEnabled ? 1 : 0)
  useEffect(() => {
    at.set(withDelay(delay, withTiming(1, {duration, easing: Easing.out(Easing.cubic)})))
  }, [at, delay, duration])
  const rising = useAnimatedStyle(() => ({
    opacity: at.get(),
    transform: [{translateY: (1 - at.get()) * from}],
  }))
  return <Animated.View style={[style, rising]}>{children}</Animated.View>
}
