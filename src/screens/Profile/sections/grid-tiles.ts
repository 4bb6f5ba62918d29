import {isMasonryGridPost} from '@/components/masonry/layout'
import type {FeedDisplayItem, FeedDisplayPage} from '@/state/queries/post-feed/types'

export interface TileChoice {
  repostsOnly?: boolean
  excludeReposts?: boolean
}

/** The posts that a feed delivered and that have something to see, each once. */
export function pickTiles(
  pages: readonly Pick<FeedDisplayPage, 'slices'>[],
  hiddenAuthors: readonly string[],
  {repostsOnly = false, excludeReposts = false}: TileChoice,
): FeedDisplayItem[] {
  const tiles = new Map<string, FeedDisplayItem>()
  for (const {slices} of pages) {
    for (const {reason, feedPostUri, items} of slices) {
      const isRepost = reason?.$type === 'app.zudi.feed.defs#reasonRepost'
      if (isRepost ? excludeReposts : repostsOnly) continue
      // Around it stands the thread that it belongs to.
      const item = items.find(({uri}) => uri === feedPostUri)
      if (!item || tiles.has(item.uri) || !isMasonryGridPost(item.post)) continue
      if (!hiddenAuthors.includes(item.post.author.did)) tiles.set(item.uri, item)
    }
  }
  return [...tiles.values()]
}
