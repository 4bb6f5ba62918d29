import type {TableParams} from '../table/params'

/** How long a hold on "Quick game" is. */
export const QUICK_HOLD_MS = 350
export const DOOR_ICON = 18

/** How many sit on each side of a quick game. */
export const QUICK_SIDES = [1, 2] as const
export type QuickSide = (typeof QUICK_SIDES)[number]

export const quickAsk = (side: QuickSide = 1): TableParams => ({quick: true, side})

/** How far the head is shaded when the lobby was scrolled so far: 1 is whole. */
export function headerShade(y: number, reach: number): number {
  'worklet'
  return reach > 0 ? Math.max(0, y / reach) : 0
}
