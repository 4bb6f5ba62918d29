import {BAR_H} from '@/components/home/handover'
import {STORIES_TRAVEL} from '@/state/stories/stories-flight/flight'

/** What the page keeps free above its first post: the stories and the row of tabs. */
export const OPENING_H = STORIES_TRAVEL + BAR_H

/** A tab's own page, as the opening above it needs to know it. */
export interface PageAt {
  scrollY: number
  /** It is about people: the stories stand above it. */
  hasStories: boolean
  /** The height of its sentence, which stands between the stories and the row of tabs. */
  head: number
}

/**
 * How far a page is lifted over the row of stories while that is away (1). A page that has scrolled past
 * the row already stays where it is.
 */
export function liftOf({scrollY, hasStories}: Omit<PageAt, 'head'>, away: number): number {
  'worklet'
  const room = hasStories ? STORIES_TRAVEL - scrollY : STORIES_TRAVEL
  return away * Math.min(STORIES_TRAVEL, Math.max(0, room))
}

/** Where the row of tabs stands over a page, from the top of the content. */
export function tabsTopOf(page: PageAt, away: number): number {
  'worklet'
  return STORIES_TRAVEL + page.head - page.scrollY - liftOf(page, away)
}

/** So high above the window the row of tabs still sets out from close by when another page comes in. */
export function nearTop(tabsTop: number): number {
  'worklet'
  return Math.max(-BAR_H, tabsTop)
}

/** Where a page that comes in is scrolled to: its top, with the stories as the page before had them. */
export function arrivalOf(hasStories: boolean, storyScroll: number): number {
  'worklet'
  return hasStories ? Math.min(STORIES_TRAVEL, Math.max(0, storyScroll)) : 0
}

/** Between two pages everything stands between its two places. */
export function between(p: number, count: number, of: (page: number) => number): number {
  'worklet'
  const at = Math.min(count - 1, Math.max(0, p))
  const from = Math.floor(at)
  const start = of(from)
  return at === from ? start : start + (at - from) * (of(from + 1) - start)
}

/** A finger that pulls beyond the first or the last page moves it by a quarter. */
export function pulled(raw: number, last: number): number {
  'worklet'
  if (raw < 0) return raw * 0.25
  return raw > last ? last + (raw - last) * 0.25 : raw
}

/** The page on which a finger that lets go leaves the pager: at most one away from where it began. */
export function restingPage(from: number, at: number, speed: number, last: number): number {
  'worklet'
  const aimed = Math.round(at + speed * 0.2)
  return Math.min(last, Math.max(0, Math.min(from + 1, Math.max(from - 1, aimed))))
}

/** Where a slow drag that ends among the stories comes to rest; nothing when it may stay. */
export function storiesSnap(scrollY: number, speed: number): number | undefined {
  'worklet'
  if (Math.abs(speed) > 0.15 || scrollY <= 1 || scrollY >= STORIES_TRAVEL - 1) return undefined
  return scrollY > STORIES_TRAVEL / 2 ? STORIES_TRAVEL : 0
}
