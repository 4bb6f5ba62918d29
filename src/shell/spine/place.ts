import {useWindowDimensions} from 'react-native'
import {BAR_GAP, PILL_SIDE, SPINE} from '@/components/spine/geometry'
import {useSafeAreaInsets} from '@/platform/safe-area'

/** Between the open side of the bar and the circle. */
export const BAR_SPLIT = 8
/** On a small phone the names of the seats need all the room. */
const NARROW = 380
const NARROW_SIDE = 12
/** On a wide window the bar stays within a thumb's reach. */
const WIDEST = 520
/** Where the system has no bar of its own, ours still stands off the edge. */
const LEAST_BOTTOM = 10

interface BarPlace {
  x: number
  y: number
  width: number
  /** Above the window's foot. */
  bottom: number
}

/** How far the bar stands above the window's foot. */
export const barBottom = (bottomInset: number) => Math.max(LEAST_BOTTOM, bottomInset + BAR_GAP)

/** Where the bar rests in the window. */
export function barPlace(window: {width: number; height: number}, bottomInset: number): BarPlace {
  const side = window.width < NARROW ? NARROW_SIDE : PILL_SIDE
  const width = Math.min(WIDEST, window.width - 2 * side)
  const bottom = barBottom(bottomInset)
  return {x: (window.width - width) / 2, y: window.height - bottom - SPINE.PILL_H, width, bottom}
}

export function useBarPlace(): BarPlace {
  return barPlace(useWindowDimensions(), useSafeAreaInsets().bottom)
}

/** The width of the side that is open. */
export const openWidth = (width: number) => width - SPINE.PILL_H - BAR_SPLIT
