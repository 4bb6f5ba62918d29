import type {UseInfiniteQueryResult} from '@tanstack/react-query'
import type {FeedDescriptor} from '@/lib/api/feed/descriptor'
import {usePostAuthorShadowFilter} from '@/state/cache/author-filter'
import {usePostFeedQuery} from '@/state/queries/post-feed/query'
import type {FeedDisplayItem, FeedParams} from '@/state/queries/post-feed/types'
import {selectDiscoverGridItems} from './select'

/** Posts for a grid, whatever they come from. */
export interface GridFeed {
  items: FeedDisplayItem[]
  isLoading: boolean
  isError: boolean
  error: unknown
  /** How many pages are there, whether they hold something to see or not. */
  pageCount: number
  isFetchingNextPage: boolean
  isFetchNextPageError: boolean
  hasNextPage: boolean
  /** Can be called at any time. */
  fetchNextPage: () => void
  refetch: () => Promise<unknown>
  isRefetching: boolean
}

/** Any list that is read page by page. */
type FeedQuery = Pick<
  UseInfiniteQueryResult<{pages: unknown[]}>,
  | 'data'
  | 'isPending'
  | 'isError'
  | 'error'
  | 'hasNextPage'
  | 'isFetchingNextPage'
  | 'isFetchNextPageError'
  | 'fetchNextPage'
  | 'refetch'
  | 'isRefetching'
>

export function oneFeed(query: FeedQuery, items: FeedDisplayItem[]): GridFeed {
  const {isFetchingNextPage, isFetchNextPageError, isError, error, refetch, isRefetching} = query
  const hasNextPage = Boolean(query.hasNextPage)
  return {
    items,
    isLoading: query.isPending,
    pageCount: query.data?.pages.length ?? 0,
    hasNextPage,
    fetchNextPage() {
      if (hasNextPage && !isFetchingNextPage) void query.fetchNextPage({cancelRefetch: false})
    },
    ...{isFetchingNextPage, isFetchNextPageError, isError, error, refetch, isRefetching},
  }
}

/** The posts of any feed, as a rule those with something to see. */
export function useFeedGridPosts(
  feed: FeedDescriptor,
  feedParams?: FeedParams,
  enabled = true,
  _extraFilter = false,
  gridOnly = true,
): GridFeed {
  const query = usePostFeedQuery(feed, feedParams, {enabled})
  const hidden = usePostAuthorShadowFilter(query.data?.pages)
  return oneFeed(query, selectDiscoverGridItems(query.data?.pages, hidden, gridOnly))
}
