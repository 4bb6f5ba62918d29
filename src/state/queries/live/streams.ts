import {useQuery} from '@tanstack/react-query'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {getLiveStreams, getViewerCount, type LiveStreamFilters} from '@/lib/api/mirvak/streaming'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'

const ROOT = 'live-streams'

export const LIVE_STREAMS_RQKEY = (filters: LiveStreamFilters = {}) => [ROOT, 'live', filters]

/** Who is on the air. A page about them asks every 15 s; what only marks them may ask less often. */
export function useLiveStreamsQuery(
  filters: LiveStreamFilters = {},
  {enabled = true, every = STALE.SECONDS.FIFTEEN} = {},
) {
  const {hasSession} = useSession()
  return useQuery({
    queryKey: LIVE_STREAMS_RQKEY(filters),
    queryFn: () => getLiveStreams(getMirvakApiClient(), filters),
    enabled: hasSession && enabled,
    staleTime: STALE.SECONDS.FIFTEEN,
    refetchInterval: every,
  })
}

const VIEWERS_FRESH_MS = 5000

export const VIEWER_COUNT_RQKEY = (streamId: string) => [ROOT, 'viewers', streamId]

export function useViewerCountQuery(streamId: string, enabled = true) {
  const {hasSession} = useSession()
  return useQuery({
    queryKey: VIEWER_COUNT_RQKEY(streamId),
    queryFn: () => getViewerCount(streamId),
    enabled: enabled && hasSession && streamId !== '',
    staleTime: VIEWERS_FRESH_MS,
    refetchInterval: VIEWERS_FRESH_MS,
  })
}
