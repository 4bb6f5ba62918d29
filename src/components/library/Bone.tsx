/*
 * Draws a plain box that pulses while the real content loads. An effect drives one shared opacity,
 * and the animated style reads it, so the pulse runs without React rendering again. With reduced
 * motion no animation starts.
 */
import {useEffect} from 'react'
import type {DimensionValue, StyleProp, ViewStyle} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'

const BREATH = {duration: 900, easing: Easing.inOut(Easing.ease)}

interface Props {
  width: DimensionValue
  height: DimensionValue
  borderRadius?: number
  style?: StyleProp<ViewStyle>
}

/** Stands for what is on its way. */
export function Bone({width, height, borderRadius = 8, style}: Props) {
  const {reduceMotionEnabled} = useA11y()
  const backgroundColor = useTheme().name === 'light' ? '#E8E8ED' : '#2A2A2E'
  const opacity = useSharedValue(0.4)
  useEffect(() => {
    // Goes from 0.4 to 1 in 900 ms and, since the last argument reverses it, back again; -1
    // repeats without end.
    if (!reduceMotionEnabled) opacity.set(withRepeat(withTiming(1, BREATH), -1, true))
    // An endless repeat has to be stopped by hand on unmount or when the motion setting changes.
    return () => cancelAnimation(opacity)
  }, [opacity, reduceMotionEnabled])
  const breathing = useAnimatedStyle(() => ({opacity: opacity.get()}))
  return (
    <Animated.View style={[{width, height, borderRadius, backgroundColor}, breathing, style]} />
  )
}
