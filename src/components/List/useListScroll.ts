import {type ScrollHandlers, useSharedValue} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useStable} from '@/base/useStable'
import {updateActiveVideoViewAsync} from './active-video'
import {PULL_TO_LEAVE, SCROLLED_DOWN_LIMIT} from './constants'
import {useScrollHandlers} from './ScrollProvider'

interface Options {
  onScrolledDownChange?: (isScrolledDown: boolean) => void
  /** Runs once for a drag that pulls the list down hard from its top. */
  onPullToLeave?: () => void
  /** Runs once, when the list is first scrolled. */
  onMoved?: () => void
}

/** What every list does on the UI thread while it scrolls. */
export function useListScroll({
  onScrolledDownChange,
  onPullToLeave,
  onMoved,
}: Options): ScrollHandlers<Record<string, unknown>> {
  const outer = useScrollHandlers()
  const dragStartY = useSharedValue<number | null>(null)
  const hasLeft = useSharedValue(false)
  const isScrolledDown = useSharedValue(false)
  const isMoved = useSharedValue(false)
  const mayLeave = !!onPullToLeave
  const tellsScrolledDown = !!onScrolledDownChange
  const leave = useStable(onPullToLeave)
  const tellScrolledDown = useStable(onScrolledDownChange)
  const tellMoved = useStable(onMoved)
  const move = () => {
    'worklet'
    if (isMoved.get()) return
    isMoved.set(true)
    scheduleOnRN(tellMoved)
  }

  return {
    onBeginDrag(event, context) {
      'worklet'
      move()
      dragStartY.set(event.contentOffset.y)
      hasLeft.set(false)
      outer.onBeginDrag?.(event, context)
    },
    onEndDrag(event, context) {
      'worklet'
      dragStartY.set(null)
      scheduleOnRN(updateActiveVideoViewAsync)
      outer.onEndDrag?.(event, context)
    },
    onScroll(event, context) {
      'worklet'
      outer.onScroll?.(event, context)
      const {y} = event.contentOffset
      // Without a finger, too: a press or a voice can lead on.
      if (y > 1) move()
      const start = dragStartY.get()
      if (mayLeave && !hasLeft.get() && start !== null && start <= 1) {
        if (y < start - PULL_TO_LEAVE) {
          hasLeft.set(true)
          scheduleOnRN(leave)
        }
      }
      const down = y > SCROLLED_DOWN_LIMIT
      if (down === isScrolledDown.get()) return
      isScrolledDown.set(down)
      if (tellsScrolledDown) scheduleOnRN(tellScrolledDown, down)
    },
    onMomentumEnd(event, context) {
      'worklet'
      scheduleOnRN(updateActiveVideoViewAsync)
      outer.onMomentumEnd?.(event, context)
    },
  }
}
