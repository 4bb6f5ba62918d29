import {useEffect} from 'react'
import {useWindowDimensions} from 'react-native'
import {
  Easing,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {BAR_GAP, PILL_SIDE, SPINE} from '@/components/spine/geometry'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useA11y} from '@/state/device/a11y'

/** Between the open side of the bar and the circle. */
export const BAR_SPLIT = 8
/** On a wide window the bar stays within a thumb's reach. */
const WIDEST = 520
/** Where the system has no bar of its own, ours still stands off the edge. */
const LEAST_BOTTOM = 10
/** Between the bar and the keyboard. */
const ON_KEYBOARD = 8

/** Glass with some weight: it is quick, and settles without a wobble. */
const TURN = {stiffness: 340, damping: 31, mass: 0.9}

export interface BarPlace {
  x: number
  y: number
  width: number
  /** Above the window's foot. */
  bottom: number
}

/** Where the bar rests in the window. */
export function barPlace(window: {width: number; height: number}, bottomInset: number): BarPlace {
  const width = Math.min(WIDEST, window.width - 2 * PILL_SIDE)
  const bottom = Math.max(LEAST_BOTTOM, bottomInset + BAR_GAP)
  return {x: (window.width - width) / 2, y: window.height - bottom - SPINE.PILL_H, width, bottom}
}

export function useBarPlace(): BarPlace {
  return barPlace(useWindowDimensions(), useSafeAreaInsets().bottom)
}

/** From 0, with the seats open, to 1, with the words open. The UI thread moves both sides by it. */
export function useTurn(toWords: boolean): SharedValue<number> {
  const {reduceMotionEnabled} = useA11y()
  const to = toWords ? 1 : 0
  const at = useSharedValue(to)
  useEffect(() => {
    at.set(reduceMotionEnabled ? to : withSpring(to, TURN))
  }, [at, to, reduceMotionEnabled])
  return at
}

/** The widths of the two sides: what one gives, the other takes. */
export function useSides(at: SharedValue<number>, width: number) {
  const open = width - SPINE.PILL_H - BAR_SPLIT
  const seats = useAnimatedStyle(() => ({
    width: interpolate(at.get(), [0, 1], [open, SPINE.PILL_H]),
  }))
  const words = useAnimatedStyle(() => ({
    width: interpolate(at.get(), [0, 1], [SPINE.PILL_H, open]),
  }))
  return {open, seats, words}
}

/** The bar rises with the keyboard. */
export function useOnKeyboard(isTyping: boolean) {
  useEnableKeyboardController(isTyping)
  const {bottom} = useSafeAreaInsets()
  const {height} = useReanimatedKeyboardAnimation()
  return useDerivedValue(() => {
    const keyboard = Math.abs(height.get())
    return keyboard > 0 ? Math.min(0, bottom + BAR_GAP - keyboard - ON_KEYBOARD) : 0
  })
}

/** 0 or 1, smoothly. */
export function useShown(shown: boolean, duration = 160) {
  const {reduceMotionEnabled} = useA11y()
  const to = shown ? 1 : 0
  const at = useSharedValue(to)
  useEffect(() => {
    at.set(reduceMotionEnabled ? to : withTiming(to, {duration, easing: Easing.out(Easing.quad)}))
  }, [at, to, duration, reduceMotionEnabled])
  return at
}
