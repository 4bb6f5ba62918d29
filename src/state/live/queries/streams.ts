import {
  createStream,
  deleteStream,
  getActiveStream,
  getFollowingLive,
  getLiveStreams,
  getMyStreams,
  getStream,
  getViewerCount,
  type LiveStreamFilters,
  type LiveStreamRecord,
  type NewStream,
  type StreamChange,
  startStream,
  stopStream,
  updateStream,
} from '@/lib/live/api/streaming/streams'
import {STALE} from '@/state/queries'
import {useSettlingMutation} from '@/state/trade/queries/hooks'
import {type Options, useHasToken, useLiveMutation, useLiveQuery, useStreamPartQuery} from './hooks'
import {
  ACTIVE_STREAM_RQKEY,
  FOLLOWING_LIVE_RQKEY,
  LIVE_LISTS,
  LIVE_STREAMS_RQKEY,
  MY_LAST_ENDED_RQKEY,
  STREAM_RQKEY,
  VIEWER_COUNT_RQKEY,
} from './keys'

const {FIFTEEN, THIRTY} = STALE.SECONDS
const VIEWERS_FRESH_MS = 5000

/** Who is on the air. A page about them asks every 15 s; what only marks them may ask less often. */
export const useLiveStreamsQuery = (
  filters: LiveStreamFilters = {},
  {enabled = true, every = FIFTEEN}: Pick<Options, 'enabled' | 'every'> = {},
) =>
  useLiveQuery(LIVE_STREAMS_RQKEY(filters), () => getLiveStreams(undefined, filters), {
    staleTime: FIFTEEN,
    every,
    enabled,
  })

export const useFollowingLiveStreamsQuery = ({every = FIFTEEN} = {}) =>
  useLiveQuery(FOLLOWING_LIVE_RQKEY, () => getFollowingLive(), {staleTime: FIFTEEN, every})

/** One's own that runs. It may have begun on another phone: whatever opens asks anew. */
export const useActiveStreamQuery = (enabled = true) =>
  useLiveQuery(ACTIVE_STREAM_RQKEY, () => getActiveStream(), {
    staleTime: THIRTY,
    refetchOnMount: 'always',
    enabled,
  })

export const useStreamQuery = (streamId: string | undefined) =>
  useStreamPartQuery(STREAM_RQKEY, streamId, id => getStream(id), {staleTime: FIFTEEN})

export const useViewerCountQuery = (streamId: string | undefined, enabled = true) =>
  useStreamPartQuery(VIEWER_COUNT_RQKEY, streamId, id => getViewerCount(id), {
    staleTime: VIEWERS_FRESH_MS,
    every: VIEWERS_FRESH_MS,
    enabled,
  })

/** The last one that somebody ended. For a page that looks back on it; the app has none. */
export const useMyLastEndedStreamQuery = (enabled = true) =>
  useLiveQuery(MY_LAST_ENDED_RQKEY, async () => (await getMyStreams('ended'))[0] ?? null, {
    staleTime: STALE.MINUTES.FIVE,
    enabled: useHasToken() && enabled,
  })

const everywhere = (_: unknown, stream?: Partial<LiveStreamRecord>) => [
  ...(stream?.id ? [STREAM_RQKEY(stream.id)] : []),
  LIVE_LISTS,
  FOLLOWING_LIVE_RQKEY,
  ACTIVE_STREAM_RQKEY,
]

/**
 * For pages that go live by themselves; the app's own road is `state/live/session/`, which has no view. So
 * are `useStartStreamMutation` and `useDeleteStreamMutation`.
 */
export const useCreateStreamMutation = () =>
  useLiveMutation((input: NewStream) => createStream(input))

export const useUpdateStreamMutation = () =>
  // Also after a failure: its answer may be all that got lost.
  useSettlingMutation(
    ({streamId, input}: {streamId: string; input: StreamChange}) => updateStream(streamId, input),
    ({streamId}) => [STREAM_RQKEY(streamId)],
  )

export const useStartStreamMutation = () =>
  useLiveMutation((streamId: string) => startStream(streamId), everywhere)

export const useStopStreamMutation = () =>
  useLiveMutation((streamId: string) => stopStream(streamId), everywhere)

export const useDeleteStreamMutation = () =>
  useLiveMutation(
    (streamId: string) => deleteStream(streamId),
    () => everywhere(undefined),
  )
