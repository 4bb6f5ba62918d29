import {fromStart} from '@/components/kit/along'
/** Where a page stands in the row of pages, which begins at the side where reading starts. */
export function pageOffset(page: number, last: number, width: number, rtl: boolean): number {
  'worklet'
  return fromStart(page, last, rtl) * width
}

/** The pager's position in pages, from how far the row is scrolled. */
export function pageProgress(offset: number, last: number, width: number, rtl: boolean): number {
  'worklet'
  return fromStart(offset / width, last, rtl)
}
