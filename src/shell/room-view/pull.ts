import {useState} from 'react'
import {GestureStateManager, usePanGesture} from 'react-native-gesture-handler'
import {useSharedValue, withSpring} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import type {Panel} from '@/components/scroll-body/panel'
import {letGoOfPresses} from '@/platform/finger-scroll'
import {closeRoomView} from '@/state/shell/spine/room-view'

/** Pulled down by more than this, the room closes. */
export const PULL_CLOSE = 110
/** Less than the way after which a list takes a touch for its own. */
const SLOP = 6
const BACK = {stiffness: 380, damping: 34, mass: 1}

/** A finger that pulls the room down from its top takes it along. */
export function usePull() {
  const pull = useSharedValue(0)
  const start = useSharedValue({x: 0, y: 0})
  const begun = useSharedValue(0)
  const scrolled = useSharedValue(0)
  const dragging = useSharedValue(false)

  const pan = usePanGesture({
    manualActivation: true,
    onTouchesDown: event => {
      'worklet'
      const {absoluteX: x, absoluteY: y} = event.allTouches[0]!
      start.set({x, y})
    },
    onTouchesMove: event => {
      'worklet'
      if (dragging.get()) return
      const {absoluteX, absoluteY} = event.allTouches[0]!
      const {x, y} = start.get()
      const [across, down] = [Math.abs(absoluteX - x), absoluteY - y]
      if (Math.max(across, Math.abs(down)) < SLOP) return
      if (across > Math.abs(down)) return GestureStateManager.fail(event.handlerTag)
      // What is scrolled goes on scrolling, until it reaches its top under the same finger.
      if (scrolled.get() > 0.5) return start.set({x: absoluteX, y: absoluteY})
      if (down < 0) return GestureStateManager.fail(event.handlerTag)
      dragging.set(true)
      GestureStateManager.activate(event.handlerTag)
    },
    onActivate: event => {
      'worklet'
      scheduleOnRN(letGoOfPresses)
      begun.set(event.translationY)
    },
    onUpdate: event => {
      'worklet'
      pull.set(Math.max(0, event.translationY - begun.get()))
    },
    onDeactivate: () => {
      'worklet'
      if (pull.get() > PULL_CLOSE) scheduleOnRN(closeRoomView)
      else pull.set(withSpring(0, BACK))
    },
    onFinalize: () => {
      'worklet'
      dragging.set(false)
    },
  })
  const holds = () => {
    'worklet'
    return dragging.get()
  }
  const [rest] = useState(() => ({
    growsFirst: false,
    sharesDrags: false,
    growAt: Number.POSITIVE_INFINITY,
    grow() {},
  }))
  const panel: Panel & {pan: typeof pan} = {pan, scrolled, dragging, holds, ...rest}
  return {panel, pull}
}
