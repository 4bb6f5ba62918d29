import {usePanGesture} from 'react-native-gesture-handler'
import {Easing, type SharedValue, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useSheetTouch} from '@/components/layer/useSheetTouch'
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

const OUT = Easing.out(Easing.cubic)
export const OPENS = {duration: 260, easing: OUT}
const LEAVES = {duration: 200, easing: OUT}
const RETURNS = {duration: 180, easing: OUT}

/** A finger draws the sheet down by its head, or by its list once that is at its top. */
export function useSheetPan({progress, height, startClose, finishClose}: Options) {
  const {scrolled, dragging, touch, wayDown, take, letGo, holds} = useSheetTouch(PANEL_HEAD_H)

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
    onTouchesDown: touch,
    onTouchesMove: event => {
      'worklet'
      if (wayDown(event) > 0) take(event)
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
    onFinalize: letGo,
  })
  return {pan, scrolled, dragging, holds, leave}
}
