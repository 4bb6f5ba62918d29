/** Within this many units of the end one is at the end. */
const AT_BOTTOM = 100
/** So much of what was there stays in view above a burst of new messages. */
const KEPT = 65
/** Scrolled further than this from where it came up, the pill has done its work. */
const PILL_GONE_AFTER = 200

interface Scrolled {
  offset: number
  contentHeight: number
  layoutHeight: number
}

export const isAtBottom = ({offset, contentHeight, layoutHeight}: Scrolled) => {
  'worklet'
  return contentHeight - AT_BOTTOM < offset + layoutHeight
}

/** More than a screen of messages lies below. */
export const isFarFromEnd = ({offset, contentHeight, layoutHeight}: Scrolled) => {
  'worklet'
  return contentHeight - (offset + layoutHeight) > layoutHeight
}

export const isPillDone = (scrolled: Scrolled, startContentOffset: number) => {
  'worklet'
  return scrolled.offset > startContentOffset + PILL_GONE_AFTER || isAtBottom(scrolled)
}

export interface Growth {
  height: number
  heightBefore: number
  count: number
  countBefore: number
  layoutHeight: number
  isAtBottom: boolean
  /** The user has just sent something. */
  isSending: boolean
  /** What comes next may be more than fits: the view is to stop where it begins. */
  stopsShort: boolean
  hasScrolled: boolean
  isRevealed: boolean
}

export interface Follow {
  offset: number
  animated: boolean
  /** The view stopped short: a pill leads to the rest. */
  showsPill: boolean
}

/** Where the list goes when its content has changed its height; nowhere while one reads further up. */
export function followGrowth({
  height,
  heightBefore,
  count,
  countBefore,
  layoutHeight,
  isAtBottom,
  isSending,
  stopsShort,
  hasScrolled,
  isRevealed,
}: Growth): Follow | undefined {
  if (!count || height <= 50 || !(isAtBottom || isSending)) return undefined
  const isBurst = height - heightBefore > layoutHeight - 50 && count - countBefore > 1
  if (stopsShort && hasScrolled && isBurst) {
    return {offset: heightBefore - KEPT, animated: true, showsPill: true}
  }
  const animated = isRevealed && hasScrolled && height > heightBefore
  return {offset: height, animated, showsPill: false}
}
