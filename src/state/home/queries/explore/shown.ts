import {useState} from 'react'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'

const NONE: readonly string[] = []

/**
 * The items of a grid. `order` gets what stands there, which keeps its places, and puts after it what has come
 * since. The grid begins anew with another `of`, and with `begin`.
 */
export function useShown(
  of: string,
  order: (shown: readonly string[]) => FeedDisplayItem[],
): {items: FeedDisplayItem[]; begin: () => void} {
  const [held, setHeld] = useState({of, shown: NONE})
  const shown = held.of === of ? held.shown : NONE
  const items = order(shown)
  const isSame =
    held.of === of &&
    items.length === shown.length &&
    items.every(({uri}, index) => uri === shown[index])
  if (!isSame) setHeld({of, shown: items.map(({uri}) => uri)})
  return {items, begin: () => setHeld({of, shown: NONE})}
}

/** What is shown, in its places, and what has come since. */
export function keptAndNew(shown: readonly string[], items: readonly FeedDisplayItem[]) {
  const all = new Map(items.map(item => [item.uri, item]))
  const known = new Set(shown)
  return {
    kept: shown.flatMap(uri => all.get(uri) ?? []),
    isNew: ({uri}: FeedDisplayItem) => !known.has(uri),
  }
}
