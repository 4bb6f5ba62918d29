import {Keyboard, TextInput} from 'react-native'
import {useKeyboardState} from 'react-native-keyboard-controller'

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

/** The keyboard's height once it rests, 0 while it is hidden. Redraws the view when it changes. */
export function useKeyboardHeight(): number {
  return useKeyboardState(state => state.height)
}
