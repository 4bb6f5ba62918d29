import {useEffect} from 'react'
import {Keyboard, ScrollView, type ScrollViewProps, View, type ViewProps} from 'react-native'
import type {
  KeyboardAvoidingViewProps,
  KeyboardAwareScrollViewProps,
  KeyboardProviderProps,
  KeyboardStickyViewProps,
} from 'react-native-keyboard-controller'
import {useSharedValue} from 'react-native-reanimated'
import {preview} from '../preview'

export function KeyboardProvider({children}: KeyboardProviderProps) {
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
    height.set(moved === 0 ? 0 : -moved)
    progress.set(moved > 0 ? 1 : 0)
  }, [moved, height, progress])
  return {height, progress}
}

export function KeyboardAwareScrollView({
  contentContainerStyle,
  children,
  ...props
}: KeyboardAwareScrollViewProps) {
  const moved = useMovedBy()
  return (
    <ScrollView contentContainerStyle={contentContainerStyle} {...(props as ScrollViewProps)}>
      {children}
      <View style={{height: moved}} />
    </ScrollView>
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
  const translateY = enabled && moved > 0 ? opened - moved : closed
  return <View style={[style, {transform: [{translateY}]}]} {...props} />
}

export function dismissKeyboard() {
  Keyboard.dismiss()
  preview.keyboard.set(0)
}

export function useKeyboardHeight(): number {
  return preview.keyboard.useValue()
}
