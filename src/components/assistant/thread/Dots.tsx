import {useEffect} from 'react'
import {View} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {atoms as a, useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'

const HOP = {duration: 280}
const DELAYS = [0, 140, 280]

/** Somebody thinks. */
export function Dots({color}: {color?: string}) {
  const {atoms} = useTheme()
  return (
    <View style={[a.flex_row, a.align_center, {gap: 3}]}>
      {DELAYS.map(delay => (
        <Dot key={delay} delay={delay} color={color ?? atoms.text.color} />
      ))}
    </View>
  )
}

export function Dot({delay, color}: {delay: number; color: string}) {
  const {reduceMotionEnabled} = useA11y()
  const up = useSharedValue(0)
  useEffect(() => {
    if (reduceMotionEnabled) return up.set(0)
    const hop = withSequence(withTiming(-4, HOP), withTiming(0, HOP))
    up.set(withDelay(delay, withRepeat(hop, -1)))
  }, [up, delay, reduceMotionEnabled])
  const hopping = useAnimatedStyle(() => ({transform: [{translateY: up.get()}]}))
  return (
    <Animated.View
      style={[a.rounded_full, {width: 4, height: 4, backgroundColor: color}, hopping]}
    />
  )
}
