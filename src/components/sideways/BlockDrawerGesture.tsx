import type {ReactElement} from 'react'
import {GestureDetector, useNativeGesture} from 'react-native-gesture-handler'

/** Around a scroll view that runs sideways: a swipe that begins in it moves nothing but it. */
export function BlockDrawerGesture({children}: {children: ReactElement}) {
  const swipe = useNativeGesture({disallowInterruption: true, shouldCancelWhenOutside: false})
  return <GestureDetector gesture={swipe}>{children}</GestureDetector>
}
