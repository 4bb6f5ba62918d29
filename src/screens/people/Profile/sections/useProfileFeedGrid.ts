import {isXrpcError} from '@/atproto/xrpc'
import type {FeedDescriptor} from '@/lib/feeds/api/descriptor'
import {usePostAuthorShadowFilter} from '@/state/cache/author-filter'
import {oneFeed, useNewest} from '@/state/feeds/queries/grids/grid-feed'
import {RQKEY} from '@/state/feeds/queries/keys'
import {usePostFeedQuery} from '@/state/feeds/queries/query'
import {pickTiles, type TileChoice} from './grid-tiles'

/** Who writes much and shows little has pictures further down: so many pages are read in search of one. */
const MOST_SEARCHED = 5

interface Options extends TileChoice {
  /** Whose posts the reader's own filters leave alone: it is this account's page. */
  ignoreFilterFor?: string
}

export type ProfileFeedGrid = ReturnType<typeof useProfileFeedGrid>

/** By themselves they stay the same list until another page comes. The query is another object at each drawing. */
function useTiles(
  pages: Parameters<typeof pickTiles>[0],
  {ignoreFilterFor, repostsOnly, excludeReposts}: Options,
) {
  const hiddenAuthors = usePostAuthorShadowFilter(pages, ignoreFilterFor)
  return pickTiles(pages, hiddenAuthors, {repostsOnly, excludeReposts})
}

/** The pictures and videos of a feed, as tiles. */
export function useProfileFeedGrid(feed: FeedDescriptor, options: Options = {}) {
  const {ignoreFilterFor} = options
  const query = usePostFeedQuery(feed, undefined, {ignoreFilterFor})
  const tiles = useTiles(query.data?.pages, options)
  const queryKey = RQKEY(feed)
  const grid = oneFeed(query, tiles, useNewest(queryKey))
  const {items, hasNextPage, isError, pageCount} = grid
  const {isStale, isFetching} = query
  return {
    ...grid,
    queryKey,
    /** Another one with each reading from the top, where a pinned post stays the first. */
    round: String(query.data?.pages[0]?.fetchedAt),
    /** Its account has posted or reposted something since. */
    isOutdated: pageCount > 0 && isStale && !isFetching && !isError,
    /** There is a block between the reader and the account. */
    isBlocked: isXrpcError(query.error, 'BlockedActor', 'BlockedByActor'),
    /** No tile yet, but there may be one on the pages to come. */
    isSearching: !items.length && hasNextPage && !isError && pageCount <= MOST_SEARCHED,
  }
}
