import {GestureStateManager, usePanGesture} from 'react-native-gesture-handler'
import {
  cancelAnimation,
  Easing,
  type SharedValue,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {letGoOfPresses} from '@/platform/finger-scroll'
import {type DragForm, dragEnd, dragIsland, heldAt, type IslandValues} from './drag'
import type {IslandHost} from './host'
import type {IslandFrame} from './shape'

interface Motion {
  values: IslandValues
  frame: SharedValue<IslandFrame>
  measureRoom: () => void
  settleWhole: (to: 0 | 1, velocity?: number) => void
  settleLift: (up: boolean, velocity?: number) => void
}

interface Options {
  host: IslandHost
  drag: DragForm
  /** Height of the bar at the island's foot, by which a whole island can be taken. */
  barH: number
  /** Only the island's own edges move it: its content scrolls by itself. */
  byEdges: boolean
  onGrowIntoPage?: () => void
  onSettled: (whole: boolean) => void
  motion: Motion
}

/** Touches up here are on the island's own edge, whatever lies below it. */
const GRIP = 44
/** Less than the way after which a list takes a touch for its own. */
const SLOP = 6
const BACK = {stiffness: 380, damping: 34, mass: 1}

/** Quickly at first, then slower: what a finger has let go. */
export const out = (duration: number) => {
  'worklet'
  return {duration, easing: Easing.out(Easing.quad)}
}

/** The finger that takes hold of an island, moves it, and lets it go. */
export function useIslandPan({host, drag, barH, byEdges, motion, ...on}: Options) {
  const {onGrowIntoPage, onSettled} = on
  const {progress, exitGrow, handing, caught, close, reopen} = host
  const {values, frame, measureRoom, settleWhole, settleLift} = motion
  const {full, lift, dragY, expanded, startFull, onBar, baseTy, scrolled} = values
  const start = useSharedValue({x: 0, y: 0})
  const dragging = useSharedValue(false)
  const held = useSharedValue(0)

  const pan = usePanGesture({
    manualActivation: true,
    onTouchesDown: event => {
      'worklet'
      const {y, absoluteX, absoluteY} = event.allTouches[0]
      start.set({x: absoluteX, y: absoluteY})
      onBar.set(y < GRIP || (barH > 0 && y > frame.get().height - barH))
    },
    onTouchesMove: event => {
      'worklet'
      if (dragging.get()) return
      const {absoluteX, absoluteY} = event.allTouches[0]
      const {x, y} = start.get()
      const across = Math.abs(absoluteX - x)
      const down = absoluteY - y
      if (Math.max(across, Math.abs(down)) < SLOP) return
      const sideways = across > Math.abs(down)
      if (sideways || handing.get() || (byEdges && !onBar.get())) {
        return GestureStateManager.fail(event.handlerTag)
      }
      const isWhole = drag.becomesWhole && full.get() > 0.999
      if (!isWhole && !onBar.get()) {
        // A list that is scrolled goes on scrolling, until it reaches its top under the same finger.
        if (scrolled.get() > 0.5) return start.set({x: absoluteX, y: absoluteY})
        const grows = drag.becomesWhole || drag.growsIntoPage || drag.liftRoom > 0
        if (down < 0 && !(grows && expanded.get() < 0.999)) {
          return GestureStateManager.fail(event.handlerTag)
        }
      }
      dragging.set(true)
      GestureStateManager.activate(event.handlerTag)
    },
    onActivate: event => {
      'worklet'
      scheduleOnRN(letGoOfPresses)
      if (progress.get() < 1) {
        // Taken on its way: it stays where the finger caught it.
        cancelAnimation(progress)
        scheduleOnRN(caught)
      }
      for (const value of [full, lift, dragY]) cancelAnimation(value)
      measureRoom()
      startFull.set(full.get() > 0.999)
      baseTy.set(event.translationY)
      held.set(startFull.get() ? 0 : heldAt(values) - event.translationY)
    },
    onUpdate: event => {
      'worklet'
      dragIsland(values, drag, event.translationY + held.get())
    },
    onDeactivate: event => {
      'worklet'
      if (handing.get()) return
      const {velocityY} = event
      const end = dragEnd(values, drag, velocityY)
      if (end === 'close') {
        scheduleOnRN(close)
        return
      }
      if (progress.get() < 1) scheduleOnRN(reopen)
      if (end === 'page' && onGrowIntoPage) {
        scheduleOnRN(onGrowIntoPage)
        return
      }
      dragY.set(withSpring(0, {...BACK, velocity: velocityY}))
      if (full.get() > 0) settleWhole(end === 'whole' ? 1 : 0, velocityY)
      // The finger itself has brought it down to its rest.
      else if (startFull.get()) scheduleOnRN(onSettled, false)
      if (exitGrow.get() > 0) exitGrow.set(withTiming(0, out(240)))
      if (lift.get() > 0) settleLift(end === 'lift', velocityY)
    },
    onFinalize: () => {
      'worklet'
      dragging.set(false)
    },
  })
  return {pan, dragging}
}
