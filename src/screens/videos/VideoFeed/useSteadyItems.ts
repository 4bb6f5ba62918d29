import {type RefObject, useLayoutEffect, useState} from 'react'
import type {ActiveIndexStore} from '@/state/videos/active-index'
import type {VideoFeedPage} from '@/state/videos/items'
import type {FeedPagerHandle} from './FeedPager'

/** Of these entries the first that is still there, by its place. */
function placeOf(entries: readonly VideoFeedPage[], read: readonly VideoFeedPage[]) {
  for (const entry of entries) {
    const at = read.findIndex(({_reactKey}) => _reactKey === entry._reactKey)
    if (at >= 0) return at
  }
}

/**
 * The list as the pager has it. When it is made anew, the page in front stays there, wherever its entry
 * stands by now, or the next one if it is gone; with `isRenewed` the top does, unless somebody has gone on
 * from there.
 */
export function useSteadyItems(
  read: readonly VideoFeedPage[],
  store: ActiveIndexStore,
  pager: RefObject<Pick<FeedPagerHandle, 'show'> | null>,
  height: number,
  isRenewed = false,
) {
  const [items, setItems] = useState(read)
  useLayoutEffect(() => {
    if (read === items) return
    const active = store.get()
    const isAtTop = isRenewed && active === 0
    const at = isAtTop ? 0 : placeOf(items.slice(active), read)
    store.set(at ?? Math.min(active, Math.max(0, read.length - 1)))
    setItems(read)
  }, [read, items, store, isRenewed])
  // Another list, or another height, has it elsewhere.
  useLayoutEffect(() => {
    if (height > 0) pager.current?.show(store.get())
  }, [items, height, store, pager])
  return items
}
