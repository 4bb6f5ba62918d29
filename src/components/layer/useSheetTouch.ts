import {GestureStateManager, type GestureTouchEvent} from 'react-native-gesture-handler'
import {useSharedValue} from 'react-native-reanimated'

/** Less than the way after which a list takes a touch for its own. */
const SLOP = 6

/**
 * How a finger takes hold of what can be pulled down: by its head at once, and by its body when that stands at
 * its top. A finger that goes sideways belongs to somebody else.
 */
export function useSheetTouch(headHeight = 0) {
  /** How far the body is scrolled; the body tells it. */
  const scrolled = useSharedValue(0)
  const dragging = useSharedValue(false)
  const start = useSharedValue({x: 0, y: 0, onHead: false})

  const touch = (event: GestureTouchEvent) => {
    'worklet'
    const {y, absoluteX, absoluteY} = event.allTouches[0]!
    start.set({x: absoluteX, y: absoluteY, onHead: y < headHeight})
  }
  /** How far down it has gone; 0 while that doesn't count, or not yet. */
  const wayDown = (event: GestureTouchEvent): number => {
    'worklet'
    if (dragging.get()) return 0
    const {absoluteX, absoluteY} = event.allTouches[0]!
    const {x, y, onHead} = start.get()
    const across = Math.abs(absoluteX - x)
    const down = absoluteY - y
    if (Math.max(across, Math.abs(down)) < SLOP) return 0
    if (across > Math.abs(down)) {
      GestureStateManager.fail(event.handlerTag)
      return 0
    }
    // A body that is scrolled goes on scrolling, until it reaches its top under the same finger.
    if (!onHead && scrolled.get() > 1) {
      start.set({x: absoluteX, y: absoluteY, onHead})
      return 0
    }
    return down
  }
  const take = (event: GestureTouchEvent) => {
    'worklet'
    dragging.set(true)
    GestureStateManager.activate(event.handlerTag)
  }
  const letGo = () => {
    'worklet'
    dragging.set(false)
  }
  const isOnHead = () => {
    'worklet'
    return start.get().onHead
  }
  /** The body keeps still while the finger moves the whole. */
  const holds = () => {
    'worklet'
    return dragging.get() && scrolled.get() <= 1
  }
  return {scrolled, dragging, touch, wayDown, take, letGo, isOnHead, holds}
}
