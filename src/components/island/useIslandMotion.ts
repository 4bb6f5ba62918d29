import {useEffect, useState} from 'react'
import {
  type SharedValue,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {type DragForm, isIslandAtRest, settleTime} from './drag'
import type {IslandHost} from './host'
import {growRoom, type IslandForm, type IslandMoves, islandFrame} from './shape'
import {out, useIslandPan} from './useIslandPan'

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

/** However little is missing to the whole, a finger must go so far for it. */
const MIN_ROOM = 160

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
  const {progress, exitGrow, handing} = host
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

  const {pan, dragging} = useIslandPan({
    host,
    drag,
    barH,
    byEdges,
    onGrowIntoPage,
    onSettled,
    motion: {values, frame, measureRoom, settleWhole, settleLift},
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
