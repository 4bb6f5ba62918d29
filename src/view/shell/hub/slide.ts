import {Easing} from 'react-native-reanimated'

export const PAGE_SLIDE_MS = 320
export const PAGE_SLIDE_EASING = Easing.bezier(0.25, 0.1, 0.25, 1)
/** How far a covered page moves back, of its width, and how dark it gets. */
export const PAGE_BACK_STEP = 0.28
export const PAGE_SHADE = 0.07

/** How far a page stands from its place, while the stack shows the position `at`. */
export function layerShift(depth: number, at: number, width: number, rtl: boolean): number {
  'worklet'
  const away = depth - at
  const way = rtl ? -1 : 1
  return way * width * (away >= 0 ? away : Math.max(-1, away) * PAGE_BACK_STEP)
}

export function layerShade(depth: number, at: number): number {
  'worklet'
  return Math.min(1, Math.max(0, at - depth)) * PAGE_SHADE
}
