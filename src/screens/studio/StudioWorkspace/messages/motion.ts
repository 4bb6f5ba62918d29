import {useEffect} from 'react'
import {
  Easing,
  type SharedValue,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {useA11y} from '@/state/device/a11y'

/** Goes from one value to the other and back for as long as it is shown; with less motion it rests at `rest`. */
export function usePulse(
  from: number,
  to: number,
  duration: number,
  rest = Math.max(from, to),
): SharedValue<number> {
  const {reduceMotionEnabled} = useA11y()
  const at = useSharedValue(from)
  useEffect(() => {
    if (reduceMotionEnabled) return at.set(rest)
    at.set(from)
    at.set(withRepeat(withTiming(to, {duration, easing: Easing.inOut(Easing.quad)}), -1, true))
  }, [at, from, to, duration, rest, reduceMotionEnabled])
  return at
}
