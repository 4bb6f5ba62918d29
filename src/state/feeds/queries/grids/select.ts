/*
 * Flattens the loaded pages into one list for a grid, in the order in which posts are first
 * accepted.
 */
import {mediaOf} from '@/lib/records/post'
import type {FeedDisplayItem, FeedDisplayPage, FeedDisplaySlice} from '@/state/feeds/queries/types'

/**
 * Shared, so that a feed without pages gives the same array at each call.
 */
const NONE: FeedDisplayItem[] = []

/** The posts that a feed delivered, without the threads around them, each once. */
export function selectDiscoverGridItems(
  pages: readonly Pick<FeedDisplayPage, 'slices'>[] | undefined,
  hiddenAuthors: readonly string[],
  gridOnly = true,
  takes: (slice: FeedDisplaySlice) => boolean = () => true,
): FeedDisplayItem[] {
  if (!pages?.length) return NONE
  const chosen = new Map<string, FeedDisplayItem>()
  for (const {slices} of pages) {
    for (const slice of slices) {
      const item = slice.items.find(({uri}) => uri === slice.feedPostUri)
      // A post counts as known once it is accepted, so a copy that `takes` refuses doesn't keep
      // out a later one.
      if (!item || chosen.has(item.uri) || !takes(slice)) continue
      if (gridOnly && !mediaOf(item.post)) continue
      if (!hiddenAuthors.includes(item.post.author.did)) chosen.set(item.uri, item)
    }
  }
  return [...chosen.values()]
}
