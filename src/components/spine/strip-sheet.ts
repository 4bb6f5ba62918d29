import {restFieldBottom} from '@/components/island/measures'
import {BAR_GAP, PILL_SIDE, SPINE} from './geometry'

/** The height of the strip that stands for a clip at the foot of the screen. */
export const VIDEO_STRIP_ROW = 48
/** For pills that float above the strip: how far they stand off it, and how high that is. */
export const VIDEO_PILL_GAP = 8
export const videoPillClearance = (bottomInset: number) =>
  restFieldBottom(bottomInset) + 54 + VIDEO_PILL_GAP

/** The share of the screen that a strip sheet takes. */
export const SHEET_SHARE = 0.66
export const SHEET_TOP_RADIUS = 26

export interface StripSheetShape {
  startHeight: number
  startBottom: number
  startRadius: number
  startSide: number
  islandHeight: number
  barBottom: number
  endRadius: number
  endSide: number
}

interface Place {
  fromStrip: boolean
  insets: {bottom: number}
  sheetHeight: number
}

/** The two ends between which a sheet grows out of the video strip, or out of the spine's pill. */
export function stripSheetShape({fromStrip, insets, sheetHeight}: Place): StripSheetShape {
  const start = fromStrip
    ? {startHeight: VIDEO_STRIP_ROW + insets.bottom, startBottom: 0, startRadius: 0, startSide: 0}
    : {
        startHeight: SPINE.PILL_H,
        startBottom: insets.bottom + BAR_GAP,
        startRadius: SPINE.PILL_H / 2,
        startSide: PILL_SIDE,
      }
  return {
    ...start,
    islandHeight: sheetHeight,
    barBottom: 0,
    endRadius: SHEET_TOP_RADIUS,
    endSide: 0,
  }
}
