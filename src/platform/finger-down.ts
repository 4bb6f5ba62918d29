import type {GestureResponderEvent, ViewProps} from 'react-native'

/** For a view that answers each finger when it comes down, and not when it leaves. */
export const onFingerDown = (answer: () => void): ViewProps => ({
  onTouchStart({nativeEvent}: GestureResponderEvent) {
    for (const _ of nativeEvent.changedTouches) answer()
  },
  // Keys and a screen reader press it without a finger; a finger never clicks.
  focusable: true,
  onClick: answer,
})

/** A phone's keyboard presses the view that has the focus. */
export const watchSpaceBar = (_answer: () => void) => () => {}
