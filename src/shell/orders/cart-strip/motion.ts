import {watchWeight} from '@/state/home/home-rooms/watch-look'
import {CART_STRIP_HEIGHT} from '@/state/shell/bar-metrics/shell-layout'

interface StripMoment {
  isShown: boolean
  /** Home's pager, while Home is in front. */
  home?: {progress: number; watchPageIndex: number}
  /** 0 while the footer shows, 1 while it is hidden. */
  footerMode: number
}

/** How much of the strip is there: it is not on Home's first page, nor over its videos. */
export function stripVisibility({isShown, home, footerMode}: StripMoment): number {
  'worklet'
  if (!isShown) return 0
  if (!home) return 1 - footerMode
  const {progress, watchPageIndex} = home
  const first = Math.min(1, Math.max(0, progress))
  return Math.min(first, 1 - watchWeight(progress, watchPageIndex))
}

/** On Home it fades with the pages. Elsewhere it leaves with the footer below it. */
export function stripLook(moment: StripMoment, footerHeight: number) {
  'worklet'
  const {home, footerMode: gone} = moment
  const visibility = stripVisibility(moment)
  if (home || !moment.isShown) {
    return {opacity: visibility, shift: 0, takesTouches: visibility >= 0.1}
  }
  return {
    opacity: (1 - gone) ** 2,
    shift: gone * (footerHeight + CART_STRIP_HEIGHT),
    takesTouches: gone <= 0.5,
  }
}
