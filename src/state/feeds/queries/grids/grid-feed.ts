import {type QueryKey, type UseInfiniteQueryResult, useQueryClient} from '@tanstack/react-query'
import type {FeedDescriptor} from '@/lib/feeds/api/descriptor'
import {usePostAuthorShadowFilter} from '@/state/cache/author-filter'
import {RQKEY} from '@/state/feeds/queries/keys'
import {usePostFeedQuery} from '@/state/feeds/queries/query'
import type {FeedDisplayItem, FeedParams} from '@/state/feeds/queries/types'
import {loadNewest} from '@/state/queries/truncate'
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
  /** Loads it anew from its top. Tells whether that worked. */
  refetch: () => Promise<boolean>
  isRefetching: boolean
  /** When it was last read, or 0. */
  updatedAt: number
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
  | 'isRefetching'
  | 'dataUpdatedAt'
>

/** Whoever refreshes a long list waits for its first page alone. */
export function useNewest(queryKey: QueryKey) {
  const queryClient = useQueryClient()
  return () => loadNewest(queryClient, queryKey)
}

export function oneFeed(
  query: FeedQuery,
  items: FeedDisplayItem[],
  refetch: GridFeed['refetch'],
): GridFeed {
  const {isFetchingNextPage, isFetchNextPageError, isError, error, isRefetching} = query
  const hasNextPage = Boolean(query.hasNextPage)
  return {
    items,
    isLoading: query.isPending,
    updatedAt: query.dataUpdatedAt,
    pageCount: query.data?.pages.length ?? 0,
    hasNextPage,
    fetchNextPage() {
      if (hasNextPage && !isFetchingNextPage) void query.fetchNextPage({cancelRefetch: false})
    },
    isFetchingNextPage,
    isFetchNextPageError,
    isError,
    error,
    refetch,
    isRefetching,
  }
}

/** By themselves they stay the same list until another page comes. The query is another object at each drawing. */
const useItems = (pages: Parameters<typeof selectDiscoverGridItems>[0], gridOnly: boolean) =>
  selectDiscoverGridItems(pages, usePostAuthorShadowFilter(pages), gridOnly)

/** The posts of any feed, as a rule those with something to see. */
export function useFeedGridPosts(
  feed: FeedDescriptor,
  feedParams?: FeedParams,
  enabled = true,
  _extraFilter = false,
  gridOnly = true,
): GridFeed {
  const query = usePostFeedQuery(feed, feedParams, {enabled})
  const items = useItems(query.data?.pages, gridOnly)
  return oneFeed(query, items, useNewest(RQKEY(feed, feedParams)))
}
