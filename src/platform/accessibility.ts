import type {RefObject} from 'react'
import {AccessibilityInfo, type HostInstance} from 'react-native'
// Not a hook but for its name: it reads one constant.
import {useReducedMotion as startedWithReducedMotion} from 'react-native-reanimated'

/** Whether the system asked for reduced motion when the app started. Answers without waiting. */
export function isReducedMotion(): boolean {
  return startedWithReducedMotion()
}

/** Tells how a state stands now and at every change, until the returned function is called. */
type Watch = (listener: (on: boolean) => void) => () => void

export const watchReduceMotion: Watch = listener => {
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', listener)
  AccessibilityInfo.isReduceMotionEnabled().then(listener, () => {})
  return () => subscription.remove()
}

export const watchScreenReader: Watch = listener => {
  const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', listener)
  AccessibilityInfo.isScreenReaderEnabled().then(listener, () => {})
  return () => subscription.remove()
}

export function announce(text: string) {
  AccessibilityInfo.announceForAccessibility(text)
}

/** Remembers which control has the focus; what it gives leads back there. A phone finds back by itself. */
export const markFocus = () => () => {}

/** Moves the screen reader to a view. */
export function focusReader(view: RefObject<HostInstance | null>) {
  if (view.current) AccessibilityInfo.sendAccessibilityEvent(view.current, 'focus')
}

/** Leads a reader whose control has gone to the view around it. A phone finds there by itself. */
export const keepReader = (_view: RefObject<HostInstance | null>) => {}
