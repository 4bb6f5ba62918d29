import {useState} from 'react'
import {GestureStateManager, usePanGesture} from 'react-native-gesture-handler'
import {useSharedValue, withSpring} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useSheetTouch} from '@/components/layer/useSheetTouch'
import type {Panel} from '@/components/scroll-body/panel'
import {letGoOfPresses} from '@/platform/finger-scroll'
import {closeRoomView} from '@/state/stays/room-view'

/** Pulled down by more than this, the room closes. */
export const PULL_CLOSE = 110
const BACK = {stiffness: 380, damping: 34, mass: 1}

/** A finger that pulls the room down from its top takes it along. */
export function usePull() {
  const pull = useSharedValue(0)
  const begun = useSharedValue(0)
  const {scrolled, dragging, touch, wayDown, take, letGo, holds} = useSheetTouch()

  const pan = usePanGesture({
    manualActivation: true,
    onTouchesDown: touch,
    onTouchesMove: event => {
      'worklet'
      const down = wayDown(event)
      if (down < 0) return GestureStateManager.fail(event.handlerTag)
      if (down) take(event)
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
    onFinalize: letGo,
  })
  const [rest] = useState(() => ({
    growsFirst: false,
    sharesDrags: false,
    growAt: Number.POSITIVE_INFINITY,
    grow() {},
  }))
  const panel: Panel & {pan: typeof pan} = {pan, scrolled, dragging, holds, ...rest}
  return {panel, pull}
}
