import {useEffect, useState} from 'react'
import {GestureStateManager, usePanGesture} from 'react-native-gesture-handler'
import {
  cancelAnimation,
  Easing,
  type SharedValue,
  useDerivedValue,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {letGoOfPresses} from '@/platform/finger-scroll'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {type DragForm, dragEnd, dragIsland, heldAt, isIslandAtRest, settleTime} from './drag'
import type {IslandHost} from './host'
import {growRoom, type IslandForm, type IslandMoves, islandFrame} from './shape'

interface Options {
  host: IslandHost
  form: IslandForm
  drag: DragForm
  targetH: SharedValue<number>
  sheet: boolean
  bleed: boolean
  startsWhole: boolean
  /** Height of the bar at the island's foot, by which a whole island can be taken. */
  barH: number
  /** Only the island's own edges move it: its content scrolls by itself. */
  byEdges: boolean
  onGrowIntoPage?: () => void
  /** It has come to rest, whole or not. */
  onSettled: (whole: boolean) => void
  onExpanded: (expanded: boolean) => void
}

/** Touches up here are on the island's own edge, whatever lies below it. */
const GRIP = 44
/** Less than the way after which a list takes a touch for its own. */
const SLOP = 6
/** However little is missing to the whole, a finger must go so far for it. */
const MIN_ROOM = 160
const BACK = {stiffness: 380, damping: 34, mass: 1}

const out = (duration: number) => {
  'worklet'
  return {duration, easing: Easing.out(Easing.quad)}
}

/** Everything that moves an island. The finger is followed on the UI thread, without a render. */
export function useIslandMotion({
  host,
  form,
  drag,
  targetH,
  sheet,
  bleed,
  startsWhole,
  barH,
  byEdges,
  onGrowIntoPage,
  onSettled,
  onExpanded,
}: Options) {
  const {progress, exitGrow, handing, caught, close, reopen} = host
  const full = useSharedValue(startsWhole ? 1 : 0)
  const lift = useSharedValue(0)
  const dragY = useSharedValue(0)
  const expanded = useSharedValue(0)
  const pageRoom = useSharedValue(1)
  const startFull = useSharedValue(false)
  const onBar = useSharedValue(false)
  const baseTy = useSharedValue(0)
  const scrolled = useSharedValue(0)
  const [values] = useState({
    progress,
    full,
    exitGrow,
    lift,
    dragY,
    expanded,
    pageRoom,
    handing,
    startFull,
    onBar,
    baseTy,
    scrolled,
  })

  const shape = useSharedValue(form)
  const sheetK = useSharedValue(sheet ? 1 : 0)
  const bleedK = useSharedValue(bleed ? 1 : 0)
  const {height: keyboard} = useReanimatedKeyboardAnimation()
  useEffect(() => shape.set(form), [shape, form])
  useEffect(() => sheetK.set(withTiming(sheet ? 1 : 0, out(240))), [sheetK, sheet])
  useEffect(() => bleedK.set(withTiming(bleed ? 1 : 0, out(240))), [bleedK, bleed])

  const moves = useDerivedValue<IslandMoves>(() => ({
    progress: progress.get(),
    targetH: targetH.get(),
    expanded: expanded.get(),
    lift: lift.get(),
    // An island that leaves takes along what the finger made of it.
    full: full.get() * progress.get(),
    sheet: sheetK.get(),
    exitGrow: exitGrow.get(),
    bleed: bleedK.get(),
    keyboard: Math.abs(keyboard.get()),
  }))
  const frame = useDerivedValue(() => islandFrame(shape.get(), moves.get()))

  /** The upper edge stays under the finger all the way. */
  const measureRoom = () => {
    'worklet'
    pageRoom.set(Math.max(MIN_ROOM, growRoom(shape.get(), moves.get())))
  }

  const settleWhole = (to: 0 | 1, velocity = 0) => {
    'worklet'
    measureRoom()
    const duration = settleTime(Math.abs(to - full.get()) * pageRoom.get(), velocity)
    full.set(
      withTiming(to, out(duration), finished => {
        if (finished) scheduleOnRN(onSettled, to === 1)
      }),
    )
  }

  const settleLift = (up: boolean, velocity = 0) => {
    'worklet'
    const way = up ? drag.liftRoom * (1 - expanded.get()) - lift.get() : lift.get()
    const timing = out(settleTime(way, velocity))
    lift.set(withTiming(0, timing))
    if (!up) return
    expanded.set(withTiming(1, timing))
    scheduleOnRN(onExpanded, true)
  }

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

  /** A list keeps still while the island has the finger, and until it is whole. */
  const holds = () => {
    'worklet'
    if (drag.becomesWhole) return full.get() < 0.999
    return dragging.get() && scrolled.get() <= 0.5
  }

  /** It stands open: what lies in it can be pressed. */
  const atRest = useDerivedValue(() => isIslandAtRest(values) && host.presence.get() > 0.99)

  return {values, frame, atRest, keyboard, pan, dragging, holds, settleWhole, settleLift}
}
