import type {SharedValue} from 'react-native-reanimated'
import {GROW_AT, OVERPULL} from './measures'

/** What moves an island under the finger. All of it lives on the UI thread. */
export interface IslandValues {
  progress: SharedValue<number>
  full: SharedValue<number>
  exitGrow: SharedValue<number>
  lift: SharedValue<number>
  dragY: SharedValue<number>
  expanded: SharedValue<number>
  /** The way of the finger that takes `full` or `exitGrow` from 0 to 1. */
  pageRoom: SharedValue<number>
  /** The island is handed over to a screen: no finger moves it any more. */
  handing: SharedValue<boolean>
  /** The drag began with the island whole. */
  startFull: SharedValue<boolean>
  /** The drag began on a bar of the island, where no list takes it. */
  onBar: SharedValue<boolean>
  /** Where the finger stood when a whole island began to collapse. */
  baseTy: SharedValue<number>
  /** How far the list under the finger is scrolled. */
  scrolled: SharedValue<number>
}

/** What an upward drag can make of an island. */
export interface DragForm {
  becomesWhole: boolean
  growsIntoPage: boolean
  expandable: boolean
  /** What lies between its two heights. */
  liftRoom: number
}

/** Moves the island for a finger that has gone `ty` from where the drag began. */
export function dragIsland(values: IslandValues, form: DragForm, ty: number) {
  'worklet'
  const {full, lift, dragY, exitGrow, expanded, baseTy} = values
  if (values.handing.get()) return
  const room = values.pageRoom.get()

  if (form.becomesWhole && values.startFull.get()) {
    const listTakesIt = !values.onBar.get() && full.get() >= 0.999 && values.scrolled.get() > 0.5
    if (listTakesIt) baseTy.set(ty)
    else full.set(Math.min(1, Math.max(0, 1 - (ty - baseTy.get()) / room)))
    return
  }
  if (form.becomesWhole && !form.growsIntoPage) {
    dragY.set(Math.max(0, ty))
    full.set(Math.min(1, Math.max(0, -ty / room)))
    return
  }
  const up = form.expandable || form.growsIntoPage ? Math.max(0, -ty) : 0
  dragY.set(Math.max(0, ty))
  if (form.growsIntoPage) {
    exitGrow.set(Math.min(1, up / room))
    return
  }
  const liftRoom = form.liftRoom * (1 - expanded.get())
  lift.set(up <= liftRoom ? up : liftRoom + (up - liftRoom) * OVERPULL)
}

/** Where a finger would stand that had dragged the island to where it is: a drag that takes it there goes on. */
export function heldAt(values: IslandValues): number {
  'worklet'
  const {dragY, lift, full, exitGrow, pageRoom, startFull} = values
  const grown = startFull.get() ? 0 : full.get() + exitGrow.get()
  return dragY.get() - lift.get() - grown * pageRoom.get()
}

type DragEnd = 'close' | 'whole' | 'lift' | 'page' | 'rest'

/** How far a moving island would still go by itself, for its speed in points per second. */
const GLIDE = 0.12
/** Pulled down so far it goes, and pulled up by such a share it stays up. */
const CLOSE_AT = 110
const STAY_AT = 0.36

/** What becomes of the island when the finger lets it go. */
export function dragEnd(values: IslandValues, form: DragForm, velocity: number): DragEnd {
  'worklet'
  const {dragY, lift, full, exitGrow, pageRoom, startFull, expanded} = values
  const glide = velocity * GLIDE
  if (dragY.get() > 0) return dragY.get() + glide > CLOSE_AT ? 'close' : 'rest'
  const share = -glide / pageRoom.get()
  if (full.get() > 0) {
    const stays = startFull.get() ? 1 - STAY_AT : STAY_AT
    return full.get() + share > stays ? 'whole' : 'rest'
  }
  if (exitGrow.get() > 0) return exitGrow.get() + share > STAY_AT ? 'page' : 'rest'
  const liftRoom = form.liftRoom * (1 - expanded.get())
  if (liftRoom > 0 && lift.get() > 0) return lift.get() - glide > GROW_AT ? 'lift' : 'rest'
  return 'rest'
}

/** Points per millisecond. */
const PAGE_MIN_SPEED = 2.2

/** How long the rest of the way takes: an ease-out quad starts twice as fast as it goes on average. */
export function settleTime(distance: number, velocity = 0): number {
  'worklet'
  const speed = Math.max(PAGE_MIN_SPEED, Math.abs(velocity) / 1000)
  return Math.min(360, Math.max(160, (2 * Math.abs(distance)) / speed))
}

/** An island that still opens or moves takes no presses. */
export function isIslandAtRest({progress, dragY, lift, exitGrow, full}: IslandValues): boolean {
  'worklet'
  return (
    progress.get() >= 0.99 &&
    Math.abs(dragY.get()) <= 0.5 &&
    Math.abs(lift.get()) <= 0.5 &&
    exitGrow.get() <= 0.001 &&
    (full.get() <= 0.001 || full.get() >= 0.999)
  )
}
