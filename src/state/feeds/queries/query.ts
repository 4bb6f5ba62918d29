import {
  type InfiniteData,
  type QueryClient,
  useInfiniteQuery,
  useQueryClient,
} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import type {Agent} from '@/atproto/agent'
import {DISCOVER_FEED_URI} from '@/atproto/built-in-feeds'
import type {FeedViewPost} from '@/atproto/lexicon/feed'
import {type FeedDescriptor, parseFeed} from '@/lib/feeds/api/descriptor'
import {aggregateUserInterests} from '@/lib/feeds/api/topics'
import type {TunerFn} from '@/lib/feeds/api/tuner/tuner'
import {PAGE_SIZE} from '@/lib/feeds/limits'
import {mediaOf} from '@/lib/records/post'
import {logger} from '@/logger'
import {prefetchPostServices} from '@/state/bookings/queries/services/by-post'
import {useDeletedPosts} from '@/state/cache/post-shadow'
import {useModerationOpts} from '@/state/moderation/options'
import {PERSISTED_QUERY_GCTIME, STALE} from '@/state/queries'
import {
  DEFAULT_LOGGED_OUT_PREFERENCES,
  type UsePreferencesQueryResponse,
} from '@/state/queries/preferences/defaults'
import {preferencesQueryKey, usePreferencesQuery} from '@/state/queries/preferences/query'
import {useAgent} from '@/state/session'
import {prefetchPostProducts} from '@/state/shop/queries/product-by-post'
import {postsIn} from './cached'
import {createApi} from './create-api'
import {useFeedTuners} from './feed-tuners'
import {createFilling} from './fill'
import {assertSomePostsPassModeration} from './guests'
import {RQKEY} from './keys'
import {nextPageParam} from './next-page'
import {createDeletion, createPageSelection} from './select'
import type {FeedDisplayPage, FeedPageParam, FeedPageRecord, FeedParams} from './types'

/** A cached feed is not shown before it can be moderated. */
const NOTHING_YET: InfiniteData<FeedDisplayPage, unknown> = {pages: [], pageParams: []}

interface PostFeedOptions {
  enabled?: boolean
  /** An account whose posts are never filtered out, for its own page. */
  ignoreFilterFor?: string
}

/** What the posts of a page offer. The marker of the discover feed has a made-up address. */
function lookUpOffers(queryClient: QueryClient, feed: readonly FeedViewPost[]) {
  const posts = [...postsIn(feed)].filter(({uri}) => uri.startsWith('at://'))
  const films = posts.filter(post => mediaOf(post)?.type === 'video')
  prefetchPostServices(
    queryClient,
    posts.map(({uri}) => uri),
  )
  prefetchPostProducts(
    queryClient,
    films.map(({uri}) => uri),
  )
}

interface Asked {
  agent: Agent
  preferences: UsePreferencesQueryResponse | undefined
  feedDesc: FeedDescriptor
  feedParams?: FeedParams
  /** Of the sources, only the mixed timeline's needs them. */
  feedTuners?: readonly TunerFn[]
}

/** The pages of a feed as the network gives them. */
function pagesOf(
  queryClient: QueryClient,
  {agent, preferences, feedDesc, feedParams = {}, feedTuners = []}: Asked,
) {
  const fetchPage = async (param: FeedPageParam | undefined): Promise<FeedPageRecord> => {
    logger.debug('usePostFeedQuery', {feedDesc, cursor: param?.cursor})
    const api =
      param?.api ??
      createApi({
        feedDesc,
        feedParams,
        feedTuners,
        agent,
        userInterests: aggregateUserInterests(preferences),
        enableFollowingToDiscoverFallback: preferences?.savedFeeds[0]?.value === DISCOVER_FEED_URI,
        requesterDid: feedParams.requesterDid,
      })
    const {cursor, feed} = await api.fetch({cursor: param?.cursor, limit: PAGE_SIZE})
    lookUpOffers(queryClient, feed)
    if (!agent.hasSession) {
      const {moderationPrefs} = preferences ?? DEFAULT_LOGGED_OUT_PREFERENCES
      assertSomePostsPassModeration(feed, moderationPrefs)
    }
    return {api, cursor, feed, fetchedAt: Date.now()}
  }
  return {
    queryKey: RQKEY(feedDesc, feedParams),
    queryFn: ({pageParam}: {pageParam: FeedPageParam | undefined}) => fetchPage(pageParam),
    initialPageParam: undefined as FeedPageParam | undefined,
    getNextPageParam: nextPageParam,
    staleTime: STALE.INFINITY,
    gcTime: PERSISTED_QUERY_GCTIME,
  }
}

/** Asks for the first page of a feed that will be shown soon, unless it is known. Nothing is drawn for it until then. */
export function usePostFeedAhead() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return async (feedDesc: FeedDescriptor) => {
    if (queryClient.getQueryData(RQKEY(feedDesc))) return
    const preferences = queryClient.getQueryData<UsePreferencesQueryResponse>(preferencesQueryKey)
    await queryClient.prefetchInfiniteQuery(pagesOf(queryClient, {agent, preferences, feedDesc}))
  }
}

/** The pages of any feed, tuned and moderated for the reader. */
export function usePostFeedQuery(
  feedDesc: FeedDescriptor,
  feedParams?: FeedParams,
  {enabled = true, ignoreFilterFor}: PostFeedOptions = {},
) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const feedTuners = useFeedTuners(feedDesc)
  const moderationOpts = useModerationOpts()
  const {data: preferences} = usePreferencesQuery()
  const [select] = useState(createPageSelection)
  const deleted = useDeletedPosts()
  const [leaveOut] = useState(createDeletion)
  const {isDiscover} = parseFeed(feedDesc)

  const query = useInfiniteQuery({
    ...pagesOf(queryClient, {agent, preferences, feedDesc, feedParams, feedTuners}),
    select: (data: InfiniteData<FeedPageRecord, FeedPageParam | undefined>) =>
      moderationOpts
        ? leaveOut(select(data, {feedTuners, moderationOpts, ignoreFilterFor, isDiscover}), deleted)
        : NOTHING_YET,
    enabled: enabled && Boolean(moderationOpts && preferences),
    // Rows are told apart by the very objects of an answer.
    structuralSharing: false,
  })

  const [needsMore] = useState(createFilling)
  const {data, isFetchingNextPage, fetchNextPage, hasNextPage, isFetchNextPageError} = query
  const isRefreshing = query.isLoading || query.isRefetching
  const canFetchMore = hasNextPage && !isFetchNextPageError
  useEffect(() => {
    const slices = data?.pages.flatMap(page => page.slices) ?? []
    const count = slices.reduce((sum, {items}) => sum + items.length, 0)
    if (needsMore({count, isRefreshing, isFetchingNextPage, canFetchMore})) {
      // The list may ask in the same frame: one request serves both.
      void fetchNextPage({cancelRefetch: false})
    }
  }, [data, isRefreshing, isFetchingNextPage, canFetchMore, needsMore, fetchNextPage])

  return query
}
