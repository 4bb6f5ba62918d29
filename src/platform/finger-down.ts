import type {GestureResponderEvent} from 'react-native'

/** For a view that answers each finger when it comes down, and not when it leaves. */
export const onFingerDown = (answer: () => void) => ({
  onTouchStart({nativeEvent}: GestureResponderEvent) {
    for (const _ of nativeEvent.changedTouches) answer()
  },
})
