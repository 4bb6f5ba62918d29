import {Easing} from 'react-native-reanimated'
import {signOf} from '@/components/kit/along'

export const SLIDE_EASING = Easing.bezier(0.25, 0.1, 0.25, 1)

/** What becomes of a covered page. */
export interface Cover {
  /** How far it moves back, of its width. */
  backStep: number
  /** How dark it gets. */
  shade: number
}

/** How far the page at `depth` stands from its place, while the stack shows the position `at`. */
export function pageShift(
  depth: number,
  at: number,
  {width, rtl, backStep}: {width: number; rtl: boolean} & Pick<Cover, 'backStep'>,
): number {
  'worklet'
  const away = depth - at
  return signOf(rtl) * width * (away >= 0 ? away : Math.max(-1, away) * backStep)
}

export function pageShade(depth: number, at: number, {shade}: Pick<Cover, 'shade'>): number {
  'worklet'
  return Math.min(1, Math.max(0, at - depth)) * shade
}
