import {type InfiniteData, useQuery} from '@tanstack/react-query'
import {IS_GAMES_APP} from '@/env'
import {IS_MIRVAK_V1} from '@/env/scope'
import {getLiveStreams, type LiveStreamRecord} from '@/lib/live/api/streaming/streams'
import type {StoryAuthorSummary} from '@/lib/stories/api/stories'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import {flattenStoryFeed, useStoryFeedQuery} from '@/state/stories/queries/stories'

/** Whose picture an address shows, as far as it says so. */
export function didFromAvatarUrl(url: string | null | undefined): string | undefined {
  const plain = url?.match(/\/plain\/(did:[^/]+)\//)?.[1]
  if (plain) return plain
  const named = url?.match(/[?&]did=([^&]*)/)?.[1]
  try {
    return named && decodeURIComponent(named)
  } catch {
    return undefined
  }
}

/** Neither of the editions for phones marks who is on the air. */
function useLiveDidsQuery() {
  const {hasSession} = useSession()
  return useQuery({
    queryKey: ['avatar-rings', 'live'],
    queryFn: () => getLiveStreams(),
    staleTime: STALE.MINUTES.ONE,
    refetchInterval: STALE.MINUTES.ONE,
    enabled: hasSession && !IS_GAMES_APP && !IS_MIRVAK_V1,
  })
}

/** Many pictures ask at once: the set is made once for each answer. */
function setsOf<Data extends object>(read: (data: Data) => string[]) {
  const sets = new WeakMap<Data, ReadonlySet<string>>()
  const nobody: ReadonlySet<string> = new Set()
  return (data: Data | undefined) => {
    if (!data) return nobody
    const known = sets.get(data) ?? new Set(read(data))
    sets.set(data, known)
    return known
  }
}

type Feed = InfiniteData<{authors: StoryAuthorSummary[]}>

export const storyDids = setsOf((feed: Feed) =>
  flattenStoryFeed(feed).map(({authorDid}) => authorDid),
)
export const liveDids = setsOf((streams: LiveStreamRecord[]) =>
  streams.flatMap(({broadcasterDid}) => broadcasterDid || []),
)

/**
 * What an account picture tells beside the face. For faces with a ring wherever they stand; the app's own
 * have one in the tray.
 */
export function useAvatarRings(avatarUrl: string | null | undefined) {
  const did = didFromAvatarUrl(avatarUrl)
  const feed = useStoryFeedQuery().data
  const streams = useLiveDidsQuery().data
  if (!did) return {story: false, live: false}
  return {story: storyDids(feed).has(did), live: liveDids(streams).has(did)}
}
