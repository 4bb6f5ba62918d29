import {useInfiniteQuery} from '@tanstack/react-query'
import {
  type ContentSort,
  getAnalyticsOverview,
  getAudienceInsights,
  getContentPerformance,
} from '@/lib/studio/api/analytics'
import {nextCursor} from '@/state/queries/next-cursor'
import {withMore} from '@/state/queries/with-more'
import type {Period} from '@/state/studio/period'
import {useCommerceQuery} from '@/state/trade/queries/hooks'
import {ANALYTICS_QUERY_KEYS} from './keys'

const {overview, audienceInsights, contentPerformance} = ANALYTICS_QUERY_KEYS

export const useAnalyticsOverviewQuery = (period: Period, enabled = true) =>
  useCommerceQuery([overview, period], () => getAnalyticsOverview(period), {
    staleTime: 300_000,
    isOwn: true,
    keepsLast: true,
    enabled,
  })

export const useAudienceInsightsQuery = (period: Period) =>
  useCommerceQuery([audienceInsights, period], () => getAudienceInsights(period), {
    staleTime: 600_000,
    isOwn: true,
    keepsLast: true,
  })

/** How one's posts did. */
export function useContentPerformanceFlat(sort: ContentSort) {
  const query = useInfiniteQuery({
    queryKey: [contentPerformance, sort],
    queryFn: ({pageParam: cursor}) => getContentPerformance({sort, cursor, limit: 20}),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextCursor,
  })
  return withMore(query, {posts: query.data?.pages.flatMap(({posts}) => posts) ?? []})
}
