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

const DELAYS = [0, 140, 280]
const GLOW_DELAYS = [0, 150, 300]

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

/** The same where there is no room to hop. */
export function ThinkingDots({color}: {color?: string}) {
  const {atoms} = useTheme()
  return (
    <View style={[a.flex_row, a.align_center, {gap: 3}]}>
      {GLOW_DELAYS.map(delay => (
        <Dot key={delay} glows delay={delay} color={color ?? atoms.text.color} />
      ))}
    </View>
  )
}

const HOP = {from: 0, to: -4, duration: 280}
const GLOW = {from: 0.3, to: 1, duration: 300}

interface DotProps {
  delay: number
  color: string
  /** It glows in its place, and does not hop. */
  glows?: boolean
}

export function Dot({delay, color, glows = false}: DotProps) {
  const {reduceMotionEnabled} = useA11y()
  const {from, to, duration} = glows ? GLOW : HOP
  const at = useSharedValue(from)
  useEffect(() => {
    if (reduceMotionEnabled) return at.set(glows ? 1 : 0)
    at.set(from)
    const there = withSequence(withTiming(to, {duration}), withTiming(from, {duration}))
    at.set(withDelay(delay, withRepeat(there, -1)))
  }, [at, delay, from, to, duration, glows, reduceMotionEnabled])
  const moving = useAnimatedStyle(() =>
    glows ? {opacity: at.get()} : {transform: [{translateY: at.get()}]},
  )
  return (
    <Animated.View
      style={[a.rounded_full, {width: 4, height: 4, backgroundColor: color}, moving]}
    />
  )
}
