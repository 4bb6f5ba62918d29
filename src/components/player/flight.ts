import {between} from '@/base/between'
import {ISLAND_SIDE} from '@/components/island/measures'
import {fromStart} from '@/components/kit/along'

/** The cover in the row of the island's list, and on its stage before and after the island fills the screen. */
export const COVER = {
  row: {x: 12, y: 9, size: 46},
  initial: {size: 168, top: 24},
  full: 260,
} as const

/** What the whole island needs below the cover. */
const BELOW_COVER = 410

/** The cover's size once the island is whole; a short phone has less room for it. */
export const fullCoverSize = (screenHeight: number) =>
  Math.min(COVER.full, screenHeight - BELOW_COVER)

export interface Flight {
  /** How far the island fills the screen. */
  full: number
  /** How far the cover has left its row for the stage. */
  enter: number
  rowY: number
  hubScroll: number
  screenWidth: number
  /** The cover's size on the whole stage, in which it is laid out. */
  fullSize: number
  rtl: boolean
}

/** The cover's size and top on the stage. */
export function coverOnStage(full: number, fullSize: number) {
  'worklet'
  const {size, top} = COVER.initial
  return {size: between(size, fullSize, full), top: top + 8 * full}
}

/** Where the cover is, for every frame: it is laid out at its full size, and scales about its centre. */
export function coverFlight({full, enter, rowY, hubScroll, screenWidth, fullSize, rtl}: Flight) {
  'worklet'
  const {row} = COVER
  const width = screenWidth - 2 * ISLAND_SIDE * (1 - full)
  const stage = coverOnStage(full, fullSize)
  const rowLeft = fromStart(row.x + row.size / 2, width, rtl) - row.size / 2
  const left = between(rowLeft, (width - stage.size) / 2, enter)
  const top = between(rowY + row.y - hubScroll, stage.top, enter)
  const size = between(row.size, stage.size, enter)
  return {
    translateX: left + (size - fullSize) / 2,
    translateY: top + (size - fullSize) / 2,
    scale: size / fullSize,
  }
}
