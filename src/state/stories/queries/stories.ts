import {
  type InfiniteData,
  keepPreviousData,
  type QueryClient,
  type QueryKey,
  queryOptions,
  useInfiniteQuery,
  useQuery,
} from '@tanstack/react-query'
import {IS_GAMES_APP} from '@/env'
import {IS_MIRVAK_V1} from '@/env/scope'
import {
  type ApiEnvelope,
  getMirvakApiClient,
  unwrap,
  useIsMirvakAuthenticated,
} from '@/lib/api/mirvak/client'
import * as api from '@/lib/stories/api/stories'
import {STALE} from '@/state/queries'
import {nextCursor} from '@/state/queries/next-cursor'
import {
  AUTHOR_STORIES_RQKEY,
  HOSTS_WITH_STORIES_RQKEY,
  STORIES_FEED_RQKEY,
  STORY_HOSTS_ROOT,
  STORY_MEDIA_URL_RQKEY,
  STORY_REPLIES_RQKEY,
  STORY_VIEWERS_RQKEY,
} from './keys'

const PAGE = 30

export type StoryHosts = ReadonlyMap<string, api.StoryCounts>
type StoryFeedPage = {authors: api.StoryAuthorSummary[]; cursor?: string}

const NOBODY: StoryHosts = new Map()

/** A list of the service that comes page by page, each with the cursor of the next. */
function usePages<Page extends {cursor?: string}>(
  queryKey: QueryKey,
  ask: (page: api.PageRequest) => Promise<ApiEnvelope<Page>>,
  enabled: boolean,
  staleTime: number,
) {
  const isSignedIn = useIsMirvakAuthenticated()
  return useInfiniteQuery({
    queryKey,
    queryFn: async ({pageParam: cursor}) => unwrap(await ask({cursor, limit: PAGE})),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextCursor,
    staleTime,
    enabled: isSignedIn && enabled,
  })
}

/** Neither of the editions for phones has this feed. */
export const useStoryFeedQuery = () =>
  usePages(
    STORIES_FEED_RQKEY,
    page => api.getStoryFeed(getMirvakApiClient(), page),
    !IS_GAMES_APP && !IS_MIRVAK_V1,
    STALE.SECONDS.THIRTY,
  )

export const flattenStoryFeed = (data: InfiniteData<StoryFeedPage> | undefined) =>
  data?.pages.flatMap(({authors}) => authors) ?? []

/** For a mark at one face, as `useHostsWithStories` is for many; the app's own road is the tray. */
export function useHasActiveStory(did: string | undefined): boolean {
  const {data} = useStoryFeedQuery()
  return !!did && flattenStoryFeed(data).some(({authorDid}) => authorDid === did)
}

export const authorStoriesOptions = (did: string) =>
  queryOptions({
    queryKey: AUTHOR_STORIES_RQKEY(did),
    queryFn: async () => unwrap(await api.getAuthorStories(did)),
    staleTime: STALE.SECONDS.FIFTEEN,
  })

/** The stories of an author that last, the oldest first. */
export function useAuthorStoriesQuery(did = '') {
  const isSignedIn = useIsMirvakAuthenticated()
  return useQuery({...authorStoriesOptions(did), enabled: isSignedIn && !!did})
}

async function findHosts(dids: string[], signal: AbortSignal): Promise<StoryHosts> {
  const starts = Array.from(
    {length: Math.ceil(dids.length / api.ACTIVE_STORY_AUTHORS_MAX)},
    (_, index) => index * api.ACTIVE_STORY_AUTHORS_MAX,
  )
  const answers = await Promise.all(
    starts.map(async start => {
      const some = dids.slice(start, start + api.ACTIVE_STORY_AUTHORS_MAX)
      return unwrap(await api.getActiveStoryAuthors(some, getMirvakApiClient(), signal))
    }),
  )
  return new Map(answers.flatMap(answer => Object.entries(answer?.authors ?? {})))
}

/** Which of these people have stories. */
export function useHostsWithStoriesQuery(dids: readonly string[], isWanted = true) {
  const isSignedIn = useIsMirvakAuthenticated()
  const distinct = [...new Set(dids)].filter(Boolean).sort()
  return useQuery({
    queryKey: HOSTS_WITH_STORIES_RQKEY(distinct),
    queryFn: ({signal}) => findHosts(distinct, signal),
    placeholderData: distinct.length ? keepPreviousData : undefined,
    staleTime: STALE.MINUTES.ONE,
    enabled: isSignedIn && isWanted && distinct.length > 0,
  })
}

/** Whether an earlier answer named somebody among them. */
export const isKnownHost = (queryClient: QueryClient, did: string) =>
  queryClient
    .getQueriesData<StoryHosts>({queryKey: STORY_HOSTS_ROOT})
    .some(([, hosts]) => hosts?.has(did))

export const useHostsWithStories = (dids: readonly string[]): StoryHosts =>
  useHostsWithStoriesQuery(dids).data ?? NOBODY

const isAddress = (key: string) => /^https?:\/\//.test(key)

/** Where a file of a story can be had. An address is its own answer. */
export const storyMediaUrlOptions = (key: string) =>
  queryOptions({
    queryKey: STORY_MEDIA_URL_RQKEY(key),
    queryFn: async () => (isAddress(key) ? key : unwrap(await api.getStoryMediaUrl(key)).url),
    staleTime: isAddress(key) ? STALE.INFINITY : STALE.MINUTES.FIVE,
    gcTime: 2 * STALE.MINUTES.FIVE,
  })

export const useStoryMediaUrlQuery = (key: string | null | undefined) =>
  useQuery({...storyMediaUrlOptions(key ?? ''), enabled: !!key})

/** Who has seen a story of one's own, the latest first. */
export const useStoryViewersQuery = (id = '') =>
  usePages(
    STORY_VIEWERS_RQKEY(id),
    page => api.getStoryViewers(id, getMirvakApiClient(), page),
    !!id,
    STALE.SECONDS.FIFTEEN,
  )

export const useStoryRepliesQuery = (id = '') =>
  usePages(
    STORY_REPLIES_RQKEY(id),
    page => api.getStoryReplies(id, getMirvakApiClient(), page),
    !!id,
    STALE.SECONDS.FIFTEEN,
  )
