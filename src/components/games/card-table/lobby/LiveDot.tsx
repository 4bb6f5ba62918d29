/*
 * Pulses a small dot for as long as the screen is in front, and shows it at full strength and
 * still when reduced motion is on.
 */
import {useEffect} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {T} from '@/lib/games/look/table'
import {useIsScreenInFront} from '@/state/shell/navigation/in-front'

const BEAT_MS = 900

/** Marks what goes on at this moment. */
export function LiveDot() {
  const isStill = useReducedMotion()
  const beat = useSharedValue(isStill ? 1 : 0)
  const moves = useIsScreenInFront() && !isStill
  useEffect(() => {
    if (!moves) return
    // A stopped beat keeps its last value, and the repeat swings between its starting value and 1.
    // Without this reset, a dot stopped at 0.6 would then pulse just from 0.6 to 1.
    beat.set(0)
    beat.set(withRepeat(withTiming(1, {duration: BEAT_MS}), -1, true))
    return () => cancelAnimation(beat)
  }, [moves, beat])
  // Opacity runs from 0.35 to 1 and scale from 0.85 to 1.15.
  const look = useAnimatedStyle(() => ({
    opacity: 0.35 + 0.65 * beat.get(),
    transform: [{scale: 0.85 + 0.3 * beat.get()}],
  }))
  return <Animated.View aria-hidden style={[styles.dot, look]} />
}

const styles = StyleSheet.create({
  dot: {width: 8, height: 8, borderRadius: 4, backgroundColor: T.us},
})
