/*
 * Plays the phone's keyboard in a browser: `preview.keyboard` holds its height and
 * `preview.keyboardController` the switch. `useMovedBy` joins the two, and the views, the
 * animation and the handler follow its result, so they stay at rest while the switch is off.
 * `useKeyboardRoom` reads the height alone, whatever the switch says.
 */
import {type ReactNode, useEffect, useRef} from 'react'
import {Keyboard, ScrollView, View, type ViewProps} from 'react-native'
import type {
  KeyboardAvoidingViewProps,
  KeyboardAwareScrollViewProps,
  KeyboardStickyViewProps,
} from 'react-native-keyboard-controller'
import {useSharedValue} from 'react-native-reanimated'
import {preview} from '../preview'

export function KeyboardProvider({children}: {children?: ReactNode}) {
  return children
}

export function useKeyboardController() {
  return {
    enabled: preview.keyboardController.useValue(),
    setEnabled: preview.keyboardController.set,
  }
}

/** As on the phone, the views hear of the keyboard only while its controller is on. */
function useMovedBy(): number {
  const height = preview.keyboard.useValue()
  return preview.keyboardController.useValue() ? height : 0
}

export function useReanimatedKeyboardAnimation() {
  const moved = useMovedBy()
  const height = useSharedValue(0)
  const progress = useSharedValue(0)
  useEffect(() => {
    // The height is a shift upwards: a keyboard of 300 gives -300 and progress 1. The check for 0
    // keeps out a negative zero.
    height.set(moved === 0 ? 0 : -moved)
    progress.set(moved > 0 ? 1 : 0)
  }, [moved, height, progress])
  return {height, progress}
}

/** Scrolls the field that is typed in up to `edge` above the foot of the window. */
function raiseFocused(edge: number) {
  const field = document.activeElement
  // Buttons take the focus here, too; moved under the finger, they would miss their press.
  if (!field || !isTyping()) return
  // In a window 800 high with an edge of 300, a field whose bottom lies at 560 is hidden by 60; at
  // 500 or less nothing moves.
  const hidden = field.getBoundingClientRect().bottom - (window.innerHeight - edge)
  if (hidden <= 0) return
  // Only the nearest ancestor whose style lets it scroll is moved.
  for (let view = field.parentElement; view; view = view.parentElement) {
    if (!/auto|scroll/.test(getComputedStyle(view).overflowY)) continue
    view.scrollTop += hidden
    return
  }
}

export function KeyboardAwareScrollView({
  contentContainerStyle,
  bottomOffset = 0,
  ScrollViewComponent: Scroller = ScrollView as never,
  children,
  ...props
}: KeyboardAwareScrollViewProps) {
  const moved = useMovedBy()
  useEffect(() => {
    if (moved === 0) return
    const raise = () => raiseFocused(moved + bottomOffset)
    raise()
    // Going to another field while the keyboard is up changes no height, so the effect wouldn't
    // run again; `focusin` bubbles up to the document and raises that field too.
    document.addEventListener('focusin', raise)
    return () => document.removeEventListener('focusin', raise)
  }, [moved, bottomOffset])
  return (
    <Scroller contentContainerStyle={contentContainerStyle} {...(props as object)}>
      {children}
      <View style={{height: moved}} />
    </Scroller>
  )
}

export function KeyboardAvoidingView({style, ...props}: KeyboardAvoidingViewProps) {
  const moved = useMovedBy()
  return <View style={[style, moved > 0 && {paddingBottom: moved}]} {...(props as ViewProps)} />
}

export function KeyboardStickyView({
  offset = {},
  enabled = true,
  style,
  ...props
}: KeyboardStickyViewProps) {
  const moved = useMovedBy()
  const {closed = 0, opened = 0} = offset
  // With a height of 300 and `opened` 10 the view shifts by -290; with no keyboard, or not
  // enabled, by `closed`.
  const translateY = enabled && moved > 0 ? opened - moved : closed
  return <View style={[style, {transform: [{translateY}]}]} {...props} />
}

export function dismissKeyboard() {
  Keyboard.dismiss()
  preview.keyboard.set(0)
}

export const isTyping = () => !!document.activeElement?.matches('input, textarea')

export function useKeyboardRoom(): number {
  return preview.keyboard.useValue()
}

interface KeyboardEvent {
  height: number
  progress: number
  duration: number
  target: number
}

type Moment = 'onStart' | 'onMove' | 'onEnd'
type Handler = {[Name in Moment]?: (event: KeyboardEvent) => void}

/** Each change is one start, one step and one end. */
export function useKeyboardHandler(handler: Handler, _deps?: unknown[]) {
  const height = useMovedBy()
  // Starts at the height of the first render, so a keyboard that is already up calls no handler on
  // mount.
  const last = useRef(height)
  const latest = useRef(handler)
  // Without dependencies it runs after each render, and before the effect below: a new height then
  // meets the newest handler, though a new handler alone sets off nothing.
  useEffect(() => {
    latest.current = handler
  })
  useEffect(() => {
    if (last.current === height) return
    last.current = height
    const event = {height, progress: height > 0 ? 1 : 0, duration: 250, target: -1}
    for (const moment of ['onStart', 'onMove', 'onEnd'] as const) latest.current[moment]?.(event)
  }, [height])
}
