import {selectDiscoverGridItems} from '@/state/feeds/queries/grids/select'
import type {FeedDisplayPage} from '@/state/feeds/queries/types'

export interface TileChoice {
  repostsOnly?: boolean
  excludeReposts?: boolean
}

/** The posts that a feed delivered and that have something to see, each once. */
export const pickTiles = (
  pages: readonly Pick<FeedDisplayPage, 'slices'>[] | undefined,
  hiddenAuthors: readonly string[],
  {repostsOnly = false, excludeReposts = false}: TileChoice,
) =>
  selectDiscoverGridItems(pages, hiddenAuthors, true, ({reason}) =>
    reason?.$type === 'app.zudi.feed.defs#reasonRepost' ? !excludeReposts : !repostsOnly,
  )
