import type {Box} from '@/lib/voz/stage/types'

/** The column of buttons at the side of an online table. */
export const RAIL_BTN = 44
export const RAIL_GAP = 10
export const RAIL_GAP_MIN = 4
export const RAIL_PAD = 10

interface RailColumn {
  top: number
  height: number
}

export function railColumn(height: number, top: number, bottom: number): RailColumn {
  return {top: top + RAIL_PAD, height: Math.max(0, height - bottom - top - 2 * RAIL_PAD)}
}

/** Room is kept for one button more: the way out at the top. */
export function railGap(height: number, count: number): number {
  if (count === 0) return RAIL_GAP
  const free = Math.floor((height - (count + 1) * RAIL_BTN) / count)
  return Math.max(RAIL_GAP_MIN, Math.min(RAIL_GAP, free))
}

interface RailItem<Name> {
  name: Name
  y: number
  height: number
}

/** The way out stands at the top; the others fill the column from its foot upwards. */
export function railStack<Name extends string>(
  {top, height}: RailColumn,
  items: readonly Name[],
): RailItem<Name | 'leave'>[] {
  const step = RAIL_BTN + railGap(height, items.length)
  const last = top + height - RAIL_BTN
  const placed = items.map((name, index) => ({
    name,
    height: RAIL_BTN,
    y: last - (items.length - 1 - index) * step,
  }))
  return [{name: 'leave', y: top, height: RAIL_BTN}, ...placed]
}

/** The bubble that points at the microphone. */
export const COACH = {
  w: 170,
  top: 4,
  side: 54,
  pad: {across: 10, down: 7},
  border: 1,
  lines: 2,
  maxScale: 1.1,
  breaks: {ios: 'push-out', android: 'balanced'},
  clear: 8,
} as const

/** Whether something lies beyond the bubble's reach. */
export function coachClearOf(
  box: Pick<Box, 'x' | 'w'> | undefined,
  near: number,
  rtl: boolean,
  width: number,
): boolean {
  if (!box) return true
  const reach = near + COACH.w + COACH.clear
  const isLeft = !rtl
  return (isLeft ? box.x : width - box.x - box.w) >= reach
}
