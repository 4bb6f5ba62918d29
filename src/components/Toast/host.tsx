import {memo, useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {GestureDetector, usePanGesture} from 'react-native-gesture-handler'
import Animated, {
  Easing,
  LinearTransition,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {atoms as a} from '@/components/theme'
import {useAppState} from '@/platform/app-state'
import {useKeyboardRoom} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useA11y} from '@/state/device/a11y'
import {usePlayersRoom} from '@/state/shell/bar-metrics/offsets'
import {TOPMOST} from '@/state/shell/layers'
import {api, removeToast, type ShownToast, type ToastPosition, toasts} from '@/state/shell/toasts'
import {Content} from './content'

/** Heads and their buttons are at the top, bars and the buttons of forms at the foot: toasts stand above those. */
const USUAL: ToastPosition = 'bottom-center'
/** What a bar or a button takes at the foot. */
const FOOT = 76
/** With a screen reader one gets to a button step by step. */
const READ_MS = 15_000
/** What stands on the keyboard. */
const TOOLS = 64

interface OutletProps {
  /** The toasts' clocks stand still while the app is not in front. */
  pauseWhenPageIsHidden?: boolean
  gap?: number
}

/** Where toasts are drawn, over every screen. Without one, nothing is drawn here as the keyboard comes and goes. */
export function Outlet(props: OutletProps) {
  const all = toasts.useValue()
  return all.length > 0 && <Stacks all={all} {...props} />
}

function Stacks({
  all,
  pauseWhenPageIsHidden = false,
  gap = 0,
}: OutletProps & {all: readonly ShownToast[]}) {
  const insets = useSafeAreaInsets()
  const paused = useAppState() !== 'active' && pauseWhenPageIsHidden
  const keyboard = useKeyboardRoom()
  const players = usePlayersRoom()
  const bottom = keyboard > 0 ? keyboard + TOOLS : insets.bottom + players + FOOT
  const at = (place: ToastPosition) =>
    all
      .filter(({position = USUAL}) => position === place)
      .map(toast => <Toast key={toast.key} toast={toast} paused={paused} />)
  return (
    <View style={styles.outlet}>
      <View style={[styles.top, {gap, top: insets.top + 8}]}>{at('top-center')}</View>
      <View style={[styles.middle, {gap}]}>{at('center')}</View>
      <View style={[styles.bottom, {gap, bottom}]}>{at('bottom-center')}</View>
    </View>
  )
}

/** Counts the time in which a toast is seen. */
function useClock(duration: number | undefined, paused: boolean, over: () => void) {
  const [left] = useState(() => ({ms: duration ?? 0}))
  useEffect(() => {
    if (duration === undefined || !Number.isFinite(duration) || paused) return
    const start = Date.now()
    const timer = setTimeout(over, left.ms)
    return () => {
      clearTimeout(timer)
      left.ms = Math.max(0, left.ms - (Date.now() - start))
    }
  }, [duration, paused])
}

/** Flung this far or this fast towards the edge, a toast leaves. */
const FAR = 24
const FAST = 400

const Toast = memo(function Toast({toast, paused}: {toast: ShownToast; paused: boolean}) {
  const {id, duration, position = USUAL, isPlain, type, leaving} = toast
  const {screenReaderEnabled} = useA11y()
  const hasButton = type !== undefined && !isPlain
  const [held, setHeld] = useState(false)
  const dismiss = () => api.dismiss(id)
  useClock(
    duration && hasButton && screenReaderEnabled ? Math.max(duration, READ_MS) : duration,
    paused || held,
    dismiss,
  )

  const shown = useSharedValue(0)
  const drag = useSharedValue(0)
  const out = position === 'bottom-center' ? 1 : -1
  useEffect(() => {
    const gone = () => removeToast(toast)
    const leave = () => shown.set(withTiming(0, {duration: 180}, () => scheduleOnRN(gone)))
    if (leaving.get()) return leave()
    shown.set(withTiming(1, {duration: 240, easing: Easing.out(Easing.cubic)}))
    return leaving.subscribe(leave)
  }, [toast, leaving, shown])

  const pan = usePanGesture({
    activeOffsetY: [-6, 6],
    onActivate: () => {
      'worklet'
      scheduleOnRN(setHeld, true)
    },
    onUpdate: ({translationY}) => {
      'worklet'
      drag.set(translationY * out > 0 ? translationY : translationY / 5)
    },
    onDeactivate: ({translationY, velocityY}) => {
      'worklet'
      if (translationY * out > FAR || velocityY * out > FAST) scheduleOnRN(dismiss)
      else drag.set(withSpring(0, {mass: 1, stiffness: 400, damping: 36}))
      scheduleOnRN(setHeld, false)
    },
  })
  const moved = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [
      {translateY: drag.get() + out * 28 * (1 - shown.get())},
      {scale: 0.94 + 0.06 * shown.get()},
    ],
  }))

  return (
    <Animated.View layout={LinearTransition.duration(180)} style={isPlain && a.pointer_events_none}>
      <GestureDetector gesture={pan}>
        <Animated.View accessibilityLiveRegion="polite" style={moved}>
          <Content toast={toast} />
        </Animated.View>
      </GestureDetector>
    </Animated.View>
  )
})

const stack = {position: 'absolute', left: 0, right: 0, pointerEvents: 'box-none'} as const
const styles = StyleSheet.create({
  outlet: {...a.absolute, ...a.inset_0, pointerEvents: 'box-none', zIndex: TOPMOST},
  top: stack,
  middle: {...stack, top: 0, bottom: 0, justifyContent: 'center'},
  bottom: {...stack, flexDirection: 'column-reverse'},
})
