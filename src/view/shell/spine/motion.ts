import {useEffect, useState} from 'react'
import {useWindowDimensions} from 'react-native'
import {usePanGesture} from 'react-native-gesture-handler'
import {
  cancelAnimation,
  Easing,
  interpolate,
  makeMutable,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {BAR_GAP, PILL_SIDE, SPINE} from '@/components/spine/geometry'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useA11y} from '@/state/device/a11y'
import {useRTL} from '@/state/language/direction'

/** Between the open side of the bar and the circle. */
export const BAR_SPLIT = 8
/** On a small phone the names of the seats need all the room. */
const NARROW = 380
const NARROW_SIDE = 12
/** On a wide window the bar stays within a thumb's reach. */
const WIDEST = 520
/** Where the system has no bar of its own, ours still stands off the edge. */
const LEAST_BOTTOM = 10
/** Between the bar and the keyboard. */
const ON_KEYBOARD = 8

const DRAG_SLOP = 8
/** A flick counts for where it would have come to in so many seconds. */
const AHEAD = 0.2
/** A finger that stood still for so long does not flick. */
const STILL_MS = 80

/** Glass with some weight: it is quick, and settles without a wobble. */
const TURN = {stiffness: 340, damping: 31, mass: 0.9}

export interface BarPlace {
  x: number
  y: number
  width: number
  /** Above the window's foot. */
  bottom: number
}

/** How far the bar stands above the window's foot. */
export const barBottom = (bottomInset: number) => Math.max(LEAST_BOTTOM, bottomInset + BAR_GAP)

/** Where the bar rests in the window. */
export function barPlace(window: {width: number; height: number}, bottomInset: number): BarPlace {
  const side = window.width < NARROW ? NARROW_SIDE : PILL_SIDE
  const width = Math.min(WIDEST, window.width - 2 * side)
  const bottom = barBottom(bottomInset)
  return {x: (window.width - width) / 2, y: window.height - bottom - SPINE.PILL_H, width, bottom}
}

export function useBarPlace(): BarPlace {
  return barPlace(useWindowDimensions(), useSafeAreaInsets().bottom)
}

export const letGoAt = makeMutable(0)
/** A finger that has moved the bar presses nothing as it lets go; a browser sees a click there, too. */
export const hasJustLetGo = () => Date.now() - letGoAt.get() < 100

interface Turning {
  toWords: boolean
  /** The width of the side that is open. */
  open: number
  /** A finger can turn the bar. */
  drags: boolean
  /** The finger has turned it. */
  onTurn: (toWords: boolean) => void
}

/** From 0, with the seats open, to 1, with the words open. The UI thread moves both sides by it. */
export function useTurn({toWords, open, drags, onTurn}: Turning) {
  const rtl = useRTL()
  const {reduceMotionEnabled} = useA11y()
  const to = toWords ? 1 : 0
  const at = useSharedValue(to)
  // Counts the times that a finger let go: the bar settles where it belongs by then.
  const [letGo, setLetGo] = useState(0)
  useEffect(() => {
    at.set(reduceMotionEnabled ? to : withSpring(to, TURN))
  }, [at, to, letGo, reduceMotionEnabled])

  const settle = (next: boolean) => {
    if (next !== toWords) onTurn(next)
    setLetGo(times => times + 1)
  }
  const way = (rtl ? 1 : -1) / open
  const start = useSharedValue(0)
  const movedAt = useSharedValue(0)
  const pan = usePanGesture({
    enabled: drags,
    activeOffsetX: [-DRAG_SLOP, DRAG_SLOP],
    failOffsetY: [-DRAG_SLOP, DRAG_SLOP],
    onActivate: () => {
      'worklet'
      cancelAnimation(at)
      start.set(at.get())
    },
    onUpdate: ({translationX}) => {
      'worklet'
      at.set(Math.min(1, Math.max(0, start.get() + way * translationX)))
      movedAt.set(Date.now())
    },
    onDeactivate: ({velocityX}) => {
      'worklet'
      letGoAt.set(Date.now())
      const isFlick = Date.now() - movedAt.get() < STILL_MS
      scheduleOnRN(settle, at.get() + (isFlick ? AHEAD * way * velocityX : 0) > 0.5)
    },
  })
  return {at, pan}
}

/** The width of the side that is open. */
export const openWidth = (width: number) => width - SPINE.PILL_H - BAR_SPLIT

/** The widths of the two sides: what one gives, the other takes. */
export function useSides(at: SharedValue<number>, width: number) {
  const open = openWidth(width)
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
    return keyboard > 0 ? Math.min(0, barBottom(bottom) - keyboard - ON_KEYBOARD) : 0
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
