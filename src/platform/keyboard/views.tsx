import {useSyncExternalStore} from 'react'
import {Keyboard, TextInput} from 'react-native'
import {useSafeAreaInsets} from '../safe-area'

export {
  KeyboardAvoidingView,
  KeyboardAwareScrollView,
  KeyboardProvider,
  KeyboardStickyView,
  useKeyboardController,
  useKeyboardHandler,
  useReanimatedKeyboardAnimation,
} from 'react-native-keyboard-controller'

export function dismissKeyboard() {
  Keyboard.dismiss()
}

/** Some field has the keyboard. */
export const isTyping = () => !!TextInput.State.currentlyFocusedInput()

function followKeyboard(changed: () => void) {
  const listeners = (['keyboardDidShow', 'keyboardDidHide'] as const).map(moment =>
    Keyboard.addListener(moment, changed),
  )
  return () => {
    for (const listener of listeners) listener.remove()
  }
}

/** The keyboard's height once it rests, 0 while it is hidden. Redraws the view when it changes. */
export function useKeyboardRoom(): number {
  const {bottom} = useSafeAreaInsets()
  const height = useSyncExternalStore(followKeyboard, () => Keyboard.metrics()?.height ?? 0)
  // The phone leaves out what lies over its own bar.
  return height > 0 ? height + bottom : 0
}
