/*
 * Turns a yes or no into a shared value that runs between 0 and 1, and such a value into the
 * widths of the bar's two sides.
 */
import {useEffect} from 'react'
import {
  Easing,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {SPINE} from '@/components/spine/geometry'
import {useA11y} from '@/state/device/a11y'
import {openWidth} from './place'

/** The widths of the two sides: what one gives, the other takes. */
export function useSides(at: SharedValue<number>, width: number) {
  const open = openWidth(width)
  // At 0 the seats are open and the words a circle, at 1 the reverse. The two widths add up to the
  // bar's width less BAR_SPLIT throughout.
  const seats = useAnimatedStyle(() => ({
    width: interpolate(at.get(), [0, 1], [open, SPINE.PILL_H]),
  }))
  const words = useAnimatedStyle(() => ({
    width: interpolate(at.get(), [0, 1], [SPINE.PILL_H, open]),
  }))
  return {seats, words}
}

/** 0 or 1, smoothly. */
export function useShown(shown: boolean, duration = 160) {
  const {reduceMotionEnabled} = useA11y()
  const to = shown ? 1 : 0
  // Starts at its target, so the first render shows no motion.
  const at = useSharedValue(to)
  useEffect(() => {
    at.set(reduceMotionEnabled ? to : withTiming(to, {duration, easing: Easing.out(Easing.quad)}))
  }, [at, to, duration, reduceMotionEnabled])
  return at
}
