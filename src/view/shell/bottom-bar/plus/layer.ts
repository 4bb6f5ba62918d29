import {Easing} from 'react-native-reanimated'

export const SLIDE_MS = 300
export const SLIDE_EASING = Easing.bezier(0.25, 0.1, 0.25, 1)
/** How far a covered page moves back, of its width, and how dark it gets. */
const BACK_STEP = 0.26
const SHADE = 0.1

/** How far the page at `depth` stands from its place, while the stack shows the position `at`. */
export function pageShift(depth: number, at: number, width: number, rtl: boolean): number {
  'worklet'
  const away = depth - at
  const way = rtl ? -1 : 1
  return way * width * (away >= 0 ? away : Math.max(-1, away) * BACK_STEP)
}

export function pageShade(depth: number, at: number): number {
  'worklet'
  return Math.min(1, Math.max(0, at - depth)) * SHADE
}
