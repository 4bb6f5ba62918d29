import {DISCOVER_FEED_URI, VIDEO_FEED_URI} from '@/lib/constants'
import {countsAsSearch} from '@/lib/search/words'
import {usePostFeedQuery} from '@/state/queries/post-feed/query'
import type {Discovered} from './MediaTabPages'

const FEEDS = {
  videos: `feedgen|${VIDEO_FEED_URI}`,
  photos: `feedgen|${DISCOVER_FEED_URI}`,
} as const

/** What there is to look at before anything was typed. */
export function useDiscovered(
  kind: keyof typeof FEEDS,
  {query, active}: {query: string; active: boolean},
): Discovered {
  const enabled = active && !countsAsSearch(query)
  const feed = usePostFeedQuery(FEEDS[kind], {}, {enabled})
  return {
    items:
      feed.data?.pages.flatMap(({slices}) =>
        slices.flatMap(({items, feedPostUri}) => items.filter(({uri}) => uri === feedPostUri)),
      ) ?? [],
    isLoading: feed.isPending,
    isError: feed.isError,
    isFetchingNextPage: feed.isFetchingNextPage,
    fetchNextPage: () => {
      if (feed.hasNextPage && !feed.isFetchingNextPage) void feed.fetchNextPage()
    },
    refetch: feed.refetch,
  }
}
