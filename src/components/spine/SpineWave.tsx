import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {useA11y} from '@/state/device/a11y'

interface Props {
  /** It moves. */
  playing: boolean
  color: string
  /** Paler while it is still. */
  dims?: boolean
}

const HEIGHT = 18
/** How high each bar stands while the wave is still, and where on its round it begins to move. */
const BARS = [
  {rest: 0.34, phase: 0.1},
  {rest: 0.72, phase: 0.62},
  {rest: 1, phase: 0.28},
  {rest: 0.56, phase: 0.85},
  {rest: 0.28, phase: 0.45},
] as const
const ROUND_MS = 1100
const LOWEST = 0.22

/** A voice, as everything of the spine shows it. It moves on the UI thread alone. */
export function SpineWave({playing, color, dims = true}: Props) {
  const {reduceMotionEnabled} = useA11y()
  const moves = playing && !reduceMotionEnabled
  const clock = useSharedValue(0)
  const strength = useSharedValue(0)
  useEffect(() => {
    strength.set(withTiming(moves ? 1 : 0, {duration: 260}))
    if (!moves) return
    const from = clock.get() % 1
    clock.set(from)
    clock.set(withRepeat(withTiming(from + 1, {duration: ROUND_MS, easing: Easing.linear}), -1))
    return () => cancelAnimation(clock)
  }, [moves, clock, strength])
  return (
    <View aria-hidden style={[styles.wave, dims && !playing && styles.dim]}>
      {BARS.map(bar => (
        <Bar key={bar.phase} {...bar} color={color} clock={clock} strength={strength} />
      ))}
    </View>
  )
}

interface BarProps {
  rest: number
  phase: number
  color: string
  clock: SharedValue<number>
  /** From still to moving. */
  strength: SharedValue<number>
}

function Bar({rest, phase, color, clock, strength}: BarProps) {
  const motion = useAnimatedStyle(() => {
    const turn = Math.sin(2 * Math.PI * (clock.get() + phase))
    const high = LOWEST + (1 - LOWEST) * (0.5 + 0.5 * turn)
    return {transform: [{scaleY: rest + (high - rest) * strength.get()}]}
  })
  return <Animated.View style={[styles.bar, {backgroundColor: color}, motion]} />
}

const styles = StyleSheet.create({
  wave: {height: HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 2.5},
  bar: {width: 3, height: HEIGHT, borderRadius: 1.5},
  dim: {opacity: 0.55},
})
