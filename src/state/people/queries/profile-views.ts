import {useInfiniteQuery, useQueryClient} from '@tanstack/react-query'
import {getProfileViewers, recordProfileView} from '@/lib/studio/api/analytics'
import {STALE} from '@/state/queries'
import {nextCursor} from '@/state/queries/next-cursor'
import {withMore} from '@/state/queries/with-more'
import type {Period} from '@/state/studio/period'
import {ANALYTICS_QUERY_KEYS} from '@/state/studio/queries/analytics/keys'

const {profileViewers, profileViewCount} = ANALYTICS_QUERY_KEYS

/** Who looked at one's profile within the period, the latest first. */
export function useProfileViewersFlat(period: Period) {
  const query = useInfiniteQuery({
    queryKey: [profileViewers, period],
    queryFn: ({pageParam: cursor}) => getProfileViewers({period, cursor, limit: 30}),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextCursor,
    staleTime: STALE.MINUTES.ONE,
  })
  return withMore(query, {viewers: query.data?.pages.flatMap(({viewers}) => viewers) ?? []})
}

/** Nothing shows how it goes, so no view hears of it. */
export function useRecordProfileViewMutation() {
  const queryClient = useQueryClient()
  return {
    async mutateAsync(profileDid: string) {
      await recordProfileView(profileDid)
      await queryClient.invalidateQueries({queryKey: [profileViewCount]})
    },
  }
}
