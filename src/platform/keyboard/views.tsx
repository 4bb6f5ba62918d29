import {type ReactNode, useLayoutEffect, useState, useSyncExternalStore} from 'react'
import {Keyboard, StyleSheet, TextInput, View} from 'react-native'
import {
  KeyboardContext,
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

/**
 * The keyboard moves the content only while somebody below asks for it. The library's own provider stands beside the app:
 * whatever stands round it is passed at each press. What it gives first holds for good, since React would look through the
 * whole app for readers of anything new.
 */
export function KeyboardProvider({children}: {children?: ReactNode}) {
  const [given, setGiven] = useState<Given>()
  return (
    <>
      <View style={styles.beside}>
        <Provider enabled={false} preload={false}>
          <First tell={setGiven} />
        </Provider>
      </View>
      {given && <KeyboardContext value={given}>{children}</KeyboardContext>}
    </>
  )
}

type Given = ReturnType<typeof useKeyboardContext>

function First({tell}: {tell: (given: Given) => void}) {
  const [first] = useState(useKeyboardContext())
  useLayoutEffect(() => tell(first), [tell, first])
  return null
}

const styles = StyleSheet.create({beside: {position: 'absolute'}})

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
