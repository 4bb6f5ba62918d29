/*
 * Gives back an animated scale that shoots up to 1.35 and springs back to 1 when the value differs
 * from the last one seen.
 */
import {useEffect, useRef} from 'react'
import {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {SMALL_SPRING} from '@/components/kit/springs'

/** A score that changes jumps for a moment. */
export function useTallyPop(value: number) {
  const scale = useSharedValue(1)
  // Starts with the first value, so a score doesn't jump on mounting.
  const shown = useRef(value)
  useEffect(() => {
    if (shown.current === value) return
    shown.current = value
    scale.set(
      withSequence(
        withTiming(1.35, {duration: 140}),
        withSpring(1, {...SMALL_SPRING, damping: 9, stiffness: 100}),
      ),
    )
  }, [value, scale])
  return useAnimatedStyle(() => ({transform: [{scale: scale.get()}]}))
}
