/*
 * Asks one network method for popular feeds: page by page, as a cached search, or as a search on
 * demand. Both queries cache the answers unfiltered and apply moderation when they are read, so
 * changed options take effect without a new request. The creators in both caches are offered to
 * the profile finders.
 */
import {keepPreviousData, type QueryClient, useMutation, useQuery} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import {moderateFeedGenerator} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {cachedData, registerProfileFinder} from '@/state/cache/finders'
import {useModerationOpts} from '@/state/moderation/options'
import {STALE} from '@/state/queries'
import {findInPages, usePagedQuery} from '@/state/queries/paged'
import {withMore} from '@/state/queries/with-more'
import {useAgent} from '@/state/session'

const POPULAR_ROOT = 'popular-feeds'
const SEARCH_ROOT = 'popular-feeds-search'

export const createPopularFeedsSearchQueryKey = (query: string) => [SEARCH_ROOT, query]

findInPages<{feeds: GeneratorView[]}>(POPULAR_ROOT, ({feeds}) => feeds.map(({creator}) => creator))

// Search answers are cached as plain arrays, without pages, so they get a finder of their own. A
// creator of several feeds is yielded once for each.
registerProfileFinder(function* (queryClient: QueryClient, did: string) {
  for (const feeds of cachedData<GeneratorView[]>(queryClient, SEARCH_ROOT)) {
    for (const {creator} of feeds) if (creator.did === did) yield creator
  }
})

/**
 * Takes the options first, so that the result can be handed straight to filter. A feed whose media
 * would be blurred is left out altogether.
 */
const isFit = (opts: ModerationOpts) => (feed: GeneratorView) =>
  !moderateFeedGenerator(feed, opts).ui('contentMedia').blur

const searchFeeds = async (agent: Agent, query: string, limit: number) =>
  (await agent.call('app.zudi.unspecced.getPopularFeedGenerators', {limit, query})).data.feeds

/** The feeds that most people of the network read. */
export function usePopularFeedsQuery() {
  const opts = useModerationOpts()
  const query = usePagedQuery(
    [POPULAR_ROOT],
    (agent, cursor) =>
      agent.call('app.zudi.unspecced.getPopularFeedGenerators', {limit: 30, cursor}),
    {enabled: Boolean(opts), staleTime: STALE.MINUTES.FIVE},
  )
  // A page whose feeds are all unfit stays as an empty page. Without options there is no data at
  // all.
  const pages = opts && query.data?.pages.map(({feeds}) => ({feeds: feeds.filter(isFit(opts))}))
  // Until the reader's wishes are known, the page is as good as on its way.
  return withMore(query, {isFetching: query.isFetching || query.isPending, data: pages && {pages}})
}

/** Nothing before it is known what the reader wants to see. */
export function usePopularFeedsSearch({query, enabled}: {query: string; enabled?: boolean}) {
  const agent = useAgent()
  const opts = useModerationOpts()
  return useQuery({
    queryKey: createPopularFeedsSearchQueryKey(query),
    queryFn: () => searchFeeds(agent, query, 15),
    enabled: enabled ?? Boolean(opts),
    placeholderData: keepPreviousData,
    // A caller that passes enabled can start the search before the options are known. The answer
    // is then cached whole, but reads as empty until they arrive.
    select: feeds => (opts ? feeds.filter(isFit(opts)) : []),
  })
}

export function useSearchPopularFeedsMutation() {
  const agent = useAgent()
  const opts = useModerationOpts()
  // The answer goes to the caller and not under the search key, so each call asks anew.
  return useMutation({
    mutationFn: async (query: string) => {
      const feeds = await searchFeeds(agent, query, 10)
      return opts ? feeds.filter(isFit(opts)) : feeds
    },
  })
}
