import {GestureStateManager, usePanGesture} from 'react-native-gesture-handler'
import {Easing, type SharedValue, useSharedValue, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {PANEL_HEAD_H} from '../head/panel'
import {isDrawnAway} from './frame'

interface Options {
  /** From 0, closed, to 1. */
  progress: SharedValue<number>
  /** Of the open sheet. */
  height: number
  startClose: () => void
  finishClose: () => void
}

const SLOP = 6
const OUT = Easing.out(Easing.cubic)
export const OPENS = {duration: 260, easing: OUT}
const LEAVES = {duration: 200, easing: OUT}
const RETURNS = {duration: 180, easing: OUT}

/** A finger draws the sheet down by its head, or by its list once that is at its top. */
export function useSheetPan({progress, height, startClose, finishClose}: Options) {
  const scrolled = useSharedValue(0)
  const dragging = useSharedValue(false)
  const start = useSharedValue({x: 0, y: 0, onHead: false})

  const leave = () => {
    'worklet'
    progress.set(
      withTiming(0, LEAVES, finished => {
        if (finished) scheduleOnRN(finishClose)
      }),
    )
  }
  const pan = usePanGesture({
    manualActivation: true,
    onTouchesDown: event => {
      'worklet'
      const {y, absoluteX, absoluteY} = event.allTouches[0]
      start.set({x: absoluteX, y: absoluteY, onHead: y < PANEL_HEAD_H})
    },
    onTouchesMove: event => {
      'worklet'
      if (dragging.get()) return
      const {absoluteX, absoluteY} = event.allTouches[0]
      const {x, y, onHead} = start.get()
      const across = Math.abs(absoluteX - x)
      const down = absoluteY - y
      if (Math.max(across, Math.abs(down)) < SLOP) return
      if (across > Math.abs(down)) return GestureStateManager.fail(event.handlerTag)
      // The list goes on scrolling, until it reaches its top under the same finger.
      if (scrolled.get() > 1 && !onHead) return start.set({x: absoluteX, y: absoluteY, onHead})
      if (down <= 0) return
      dragging.set(true)
      GestureStateManager.activate(event.handlerTag)
    },
    onUpdate: ({translationY}) => {
      'worklet'
      progress.set(1 - Math.max(0, translationY) / height)
    },
    onDeactivate: event => {
      'worklet'
      if (!isDrawnAway(event)) {
        progress.set(withTiming(1, RETURNS))
        return
      }
      scheduleOnRN(startClose)
      leave()
    },
    onFinalize: () => {
      'worklet'
      dragging.set(false)
    },
  })
  const holds = () => {
    'worklet'
    return dragging.get() && scrolled.get() <= 1
  }
  return {pan, scrolled, dragging, holds, leave}
}
