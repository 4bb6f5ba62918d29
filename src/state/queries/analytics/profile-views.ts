import {useInfiniteQuery, useMutation, useQueryClient} from '@tanstack/react-query'
import {getProfileViewers, recordProfileView} from '@/lib/api/mirvak/analytics'
import {STALE} from '@/state/queries'

const PROFILE_VIEWERS = 'analytics-profile-viewers'
const PROFILE_VIEW_COUNT = 'analytics-profile-view-count'

export type Period = '7d' | '30d' | '90d'

/** Who looked at one's profile within the period, the latest first. */
export function useProfileViewersFlat(period: Period) {
  const query = useInfiniteQuery({
    queryKey: [PROFILE_VIEWERS, period],
    queryFn: ({pageParam: cursor}) => getProfileViewers({period, cursor, limit: 30}),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: ({cursor}) => cursor || undefined,
    staleTime: STALE.MINUTES.ONE,
  })
  return {...query, viewers: query.data?.pages.flatMap(({viewers}) => viewers) ?? []}
}

export function useRecordProfileViewMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (profileDid: string) => recordProfileView(profileDid),
    onSuccess: () => queryClient.invalidateQueries({queryKey: [PROFILE_VIEW_COUNT]}),
  })
}
