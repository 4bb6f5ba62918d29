/*
 * Hooks that turn plain state into Reanimated values, so the bar's styles can follow them without
 * a React render for each frame. useShown makes a value between 0 and 1, which is the range
 * useSides expects for its widths. useOnKeyboard gives a vertical offset that is zero or negative.
 */
import {useEffect} from 'react'
import {
  Easing,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {SPINE} from '@/components/spine/geometry'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useA11y} from '@/state/device/a11y'
import {barBottom, openWidth} from './place'

/** Between the bar and the keyboard. */
const ON_KEYBOARD = 8

/** The widths of the two sides: what one gives, the other takes. */
export function useSides(at: SharedValue<number>, width: number) {
  const open = openWidth(width)
  // Both styles read the same value in opposite directions, so the two widths add up to open +
  // SPINE.PILL_H at every point of the move.
  const seats = useAnimatedStyle(() => ({
    width: interpolate(at.get(), [0, 1], [open, SPINE.PILL_H]),
  }))
  const words = useAnimatedStyle(() => ({
    width: interpolate(at.get(), [0, 1], [SPINE.PILL_H, open]),
  }))
  return {seats, words}
}

/** The bar rises with the keyboard. */
export function useOnKeyboard(isTyping: boolean) {
  useEnableKeyboardController(isTyping)
  const {bottom} = useSafeAreaInsets()
  const {height} = useReanimatedKeyboardAnimation()
  return useDerivedValue(() => {
    const keyboard = Math.abs(height.get())
    // Negative is up. With barBottom at 20 and a keyboard of 300 this gives 20 - 300 - 8 = -288.
    // At a height of 5 the sum is 7, and Math.min holds it at 0 so that the bar doesn't first
    // sink.
    return keyboard > 0 ? Math.min(0, barBottom(bottom) - keyboard - ON_KEYBOARD) : 0
  })
}

/** 0 or 1, smoothly. */
export function useShown(shown: boolean, duration = 160) {
  const {reduceMotionEnabled} = useA11y()
  const to = shown ? 1 : 0
  const at = useSharedValue(to)
  useEffect(() => {
    // With reduced motion the value jumps to its end without passing through the steps between.
    at.set(reduceMotionEnabled ? to : withTiming(to, {duration, easing: Easing.out(Easing.quad)}))
  }, [at, to, duration, reduceMotionEnabled])
  return at
}
