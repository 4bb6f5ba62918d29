import {useRef} from 'react'
import type {GestureResponderEvent, HostInstance, ViewProps} from 'react-native'

/** A finger that moves no further than this has tapped. */
export const TAP_SLOP = 10

type Guard = Pick<
  ViewProps,
  'onStartShouldSetResponderCapture' | 'onMoveShouldSetResponderCapture'
> & {ref?: (view: HostInstance | null) => void}

/**
 * For a view that a finger also moves. What lies in it is pressed by taps alone: not by a touch that has
 * gone further, nor while the view `refuses`.
 */
export function useTouchGuard(refuses: () => boolean): Guard {
  const down = useRef({pageX: 0, pageY: 0})
  return {
    onStartShouldSetResponderCapture({nativeEvent}: GestureResponderEvent) {
      down.current = nativeEvent
      return refuses()
    },
    onMoveShouldSetResponderCapture({nativeEvent}: GestureResponderEvent) {
      const {pageX, pageY} = down.current
      return Math.hypot(nativeEvent.pageX - pageX, nativeEvent.pageY - pageY) > TAP_SLOP
    },
  }
}
