import {fromStart} from '@/components/kit/along'
/** Where a page stands in the row of pages, which begins at the side where reading starts. */
export function pageOffset(page: number, last: number, width: number, rtl: boolean): number {
  'worklet'
  return fromStart(page, last, rtl) * width
}

/** The row's position in pages, from how far it is scrolled. Close to a page it is that page. */
export function pageProgress(offset: number, last: number, width: number, rtl: boolean): number {
  'worklet'
  const position = fromStart(offset / width, last, rtl)
  const page = Math.round(position)
  return Math.abs(position - page) < 0.01 ? Math.min(Math.max(page, 0), last) : position
}

/** A piece of the tab bar: its left edge in the bar's content, and its width. */
export interface Frame {
  x: number
  width: number
}

export interface Bar {
  /** How many tabs there are. */
  count: number
  /** One for each tab that is measured. */
  layouts: readonly (Frame | undefined)[]
  containerSize: number
  contentSize: number
  rtl: boolean
}

/** What lies beside the tabs within the bar, both sides together. */
export const PADDING = 12
/** So wide is the line under a title at least, where there is room. */
export const MIN_INDICATOR = 45
/** So much of its neighbour should be seen beside a tab. */
const OFFSCREEN_ITEM_WIDTH = 28

/** The distance from the side where reading starts. The scroll view itself counts from the left. */
function startOf(x: number, width: number, {contentSize, rtl}: Bar): number {
  'worklet'
  return fromStart(x, contentSize - width, rtl)
}

/** How far the bar is scrolled, from the start of its content, to show a tab at its place in the bar. */
export function indexToOffset(index: number, bar: Bar): number {
  'worklet'
  const {count, layouts, containerSize, contentSize} = bar
  const last = count - 1
  const share = last > 0 ? Math.min(Math.max(index / last, 0), 1) : 0
  const available = containerSize - PADDING
  const tab = layouts[index]
  if (!tab) return share * (contentSize - available)
  return startOf(tab.x, tab.width, bar) - share * (available - tab.width)
}

export function progressToOffset(progress: number, bar: Bar): number {
  'worklet'
  const last = bar.count - 1
  const at = Math.min(Math.max(progress, 0), last)
  const before = indexToOffset(Math.floor(at), bar)
  return before + (at % 1) * (indexToOffset(Math.ceil(at), bar) - before)
}

/** The scroll view's own offset for a distance from the start, kept within what it can scroll. */
export function scrollOffset(offset: number, {containerSize, contentSize, rtl}: Bar): number {
  'worklet'
  const most = Math.max(contentSize - containerSize + PADDING, 0)
  const kept = Math.min(Math.max(offset, 0), most)
  return fromStart(kept, most, rtl)
}

/** Whether a tab, and a little of what lies beside it, is seen. */
export function isInView({x, width}: Frame, scrollX: number, {containerSize, contentSize}: Bar) {
  'worklet'
  const start = Math.max(x - OFFSCREEN_ITEM_WIDTH, 0)
  const end = Math.min(x + width + OFFSCREEN_ITEM_WIDTH, contentSize)
  return start >= scrollX && end <= scrollX + containerSize - PADDING
}

/** The line under the titles as a stretched and moved form of one that is as wide as the content. */
export function indicatorAt(
  progress: number,
  {count, layouts, contentSize}: Pick<Bar, 'count' | 'layouts' | 'contentSize'>,
  titles: readonly (number | undefined)[],
): {center: number; scale: number} | undefined {
  'worklet'
  const last = count - 1
  const at = Math.min(Math.max(progress, 0), last)
  const from = Math.floor(at)
  const to = Math.ceil(at)
  const ends = [from, to].map(index => {
    const tab = layouts[index]
    const title = titles[index]
    if (!tab || title === undefined || !contentSize) return undefined
    return {
      center: tab.x + tab.width / 2 - contentSize / 2,
      scale: Math.min(Math.max(MIN_INDICATOR, title), tab.width - PADDING) / contentSize,
    }
  })
  const [a, b] = ends
  if (!a || !b) return undefined
  const share = at - from
  return {
    center: a.center + share * (b.center - a.center),
    scale: a.scale + share * (b.scale - a.scale),
  }
}

/** How far a header slides up: all but the part of it that stays. */
export const furthestUp = (header: number, minimum: number) => Math.max(header - minimum, 0)

/** How far a header has slid up for a page that is scrolled by `scrollY`. */
export function collapsed(scrollY: number, furthest: number, overScroll = false) {
  'worklet'
  const up = Math.min(scrollY, furthest)
  return overScroll ? up : Math.max(up, 0)
}
