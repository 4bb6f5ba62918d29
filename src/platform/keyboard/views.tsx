import {useState, useSyncExternalStore} from 'react'
import {Keyboard, TextInput} from 'react-native'
import {
  KeyboardContext,
  type KeyboardProviderProps,
  KeyboardProvider as Provider,
  useKeyboardContext,
} from 'react-native-keyboard-controller'
import {useSafeAreaInsets} from '../safe-area'

export {
  KeyboardAvoidingView,
  KeyboardAwareScrollView,
  KeyboardStickyView,
  useKeyboardController,
  useKeyboardHandler,
  useReanimatedKeyboardAnimation,
} from 'react-native-keyboard-controller'

/** Turning it on or off changes what it gives, and React would look through the whole app for readers: they keep the first. */
export const KeyboardProvider = ({children, ...props}: KeyboardProviderProps) => (
  <Provider {...props}>
    <Steady>{children}</Steady>
  </Provider>
)

function Steady({children}: KeyboardProviderProps) {
  const given = useKeyboardContext()
  const [first] = useState(given)
  return <KeyboardContext.Provider value={first}>{children}</KeyboardContext.Provider>
}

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
