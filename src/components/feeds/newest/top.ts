import type {ListRef} from '@/components/List/List'

const NEAR = 10
/** For so many frames a list moves rows about, to keep in its place what it showed. */
const FRAMES = 15

type Scrolled = Pick<ListRef, 'scrollToOffset' | 'getAbsoluteLastScrollOffset'>

export const isAtTop = (list: Scrolled | null) =>
  !!list && list.getAbsoluteLastScrollOffset() <= NEAR

/** At most what stands above the first row has gone by: nobody who reads there loses their place. */
export const showsFirst = (list: (Pick<ListRef, 'getFirstItemOffset'> & Scrolled) | null) =>
  !!list && list.getAbsoluteLastScrollOffset() <= Math.max(NEAR, list.getFirstItemOffset())

/** Shows the rows that have just come in at the top of a list, which would stay above the screen. */
export function showTop(list: Scrolled | null, offset: number, frames = FRAMES): void {
  if (!list || !frames) return
  list.scrollToOffset({offset, animated: false})
  requestAnimationFrame(() => showTop(list, offset, frames - 1))
}
