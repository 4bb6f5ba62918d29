import {useQuery} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {PostView} from '@/atproto/lexicon/feed'
import {AuthorFeedAPI} from '@/lib/feeds/api/sources/author'
import {usePostAuthorShadowFilter} from '@/state/cache/author-filter'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {type GridFeed, oneFeed, useNewest} from '@/state/feeds/queries/grids/grid-feed'
import {selectDiscoverGridItems} from '@/state/feeds/queries/grids/select'
import {RQKEY} from '@/state/feeds/queries/keys'
import {usePostFeedQuery} from '@/state/feeds/queries/query'
import {useAgent} from '@/state/session'
import {TAB_FRESH_MS} from './scope'
import {newestFirst, useGridItems} from './search-grid'

const ROOT = 'follows-latest'
const ACCOUNTS = 24
const POSTS_EACH = 8

/** What the people post whom the reader follows, with and without pictures. */
export function useFollowingGridPosts(enabled: boolean): GridFeed {
  const timeline = useTimelineGridPosts(enabled)
  const {isLoading, isError, hasNextPage, items} = timeline
  const isEmpty = enabled && !isLoading && !isError && !hasNextPage && !items.length
  const latest = useFollowsLatestGridPosts(isEmpty)
  return isEmpty ? latest : timeline
}

/** The home timeline as far as it is one: once it has run dry, strangers follow in it. */
function useTimelineGridPosts(enabled: boolean): GridFeed {
  const query = usePostFeedQuery('following', undefined, {enabled})
  const slices = query.data?.pages.flatMap(page => page.slices) ?? []
  const end = slices.findIndex(({isFallbackMarker}) => isFallbackMarker)
  const pages = [{slices: end < 0 ? slices : slices.slice(0, end)}]
  const hidden = usePostAuthorShadowFilter(pages)
  const items = selectDiscoverGridItems(pages, hidden, false)
  const feed = oneFeed(query, items, useNewest(RQKEY('following')))
  return end < 0 ? feed : {...feed, hasNextPage: false, fetchNextPage() {}}
}

/** Read from each of them, for when the timeline has nothing. */
export function useFollowsLatestGridPosts(enabled: boolean): GridFeed {
  const agent = useAgent()
  const query = useQuery({
    queryKey: [ROOT],
    queryFn: () => readLatest(agent),
    enabled: enabled && Boolean(agent.did),
    staleTime: TAB_FRESH_MS,
  })
  const {isError, error, isRefetching, dataUpdatedAt: updatedAt} = query
  return {
    items: useGridItems(query.data ?? [], {gridOnly: false}),
    isLoading: enabled && query.isLoading,
    pageCount: query.data ? 1 : 0,
    isError,
    error,
    isRefetching,
    updatedAt,
    refetch: async () => (await query.refetch()).isSuccess,
    isFetchingNextPage: false,
    isFetchNextPageError: false,
    hasNextPage: false,
    fetchNextPage() {},
  }
}

async function readLatest(agent: Agent): Promise<PostView[]> {
  const asked = {actor: agent.did ?? '', limit: ACCOUNTS}
  const {follows} = (await agent.call('app.zudi.graph.getFollows', asked)).data
  const answers = await Promise.allSettled(
    follows.map(async ({did: actor}) => {
      const feedParams = {actor, filter: 'posts_no_replies'} as const
      const {feed} = await new AuthorFeedAPI({agent, feedParams}).fetch({limit: POSTS_EACH})
      return feed.map(({post}) => post).filter(({author}) => author.did === actor)
    }),
  )
  const failure = answers.find(({status}) => status === 'rejected') as PromiseRejectedResult
  if (failure && answers.every(({status}) => status === 'rejected')) throw failure.reason
  return newestFirst(answers.flatMap(answer => (answer.status === 'fulfilled' ? answer.value : [])))
}

export const {findAllPostsInQueryData, findAllProfilesInQueryData} = findInPosts(
  function* (queryClient) {
    for (const posts of cachedData<PostView[]>(queryClient, ROOT)) yield* posts
  },
)
