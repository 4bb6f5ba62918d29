import {type InfiniteData, useInfiniteQuery, useQuery} from '@tanstack/react-query'
import {type FeedSearchPage, type SearchTab, searchMirvak} from '@/lib/search/api/search'
import {countsAsSearch} from '@/lib/strings/limits'
import {STALE} from '@/state/queries'
import {nextCursor} from '@/state/queries/next-cursor'

export const MIRVAK_FEED_SEARCH_KEYS = {
  all: ['mirvak', 'feed-search'],
  query: (q: string) => ['mirvak', 'feed-search', q],
  tab: (q: string, tab: SearchTab) => ['mirvak', 'feed-search', q, tab],
}

async function readPage(q: string, tab: SearchTab, limit: number, cursor?: string) {
  const {success, data, error} = await searchMirvak(q, {tab, cursor, limit})
  if (!success || !data) throw new Error(error?.message || 'Search failed')
  return data
}

const common = (q: string, enabled: boolean) => ({
  enabled: enabled && countsAsSearch(q),
  retry: 2,
  refetchOnWindowFocus: false,
  refetchOnReconnect: false,
})

const usePages = (tab: SearchTab, q: string, enabled: boolean) =>
  useInfiniteQuery({
    queryKey: MIRVAK_FEED_SEARCH_KEYS.tab(q, tab),
    queryFn: ({pageParam}: {pageParam: string | undefined}) => readPage(q, tab, 30, pageParam),
    initialPageParam: undefined,
    getNextPageParam: nextCursor,
    staleTime: STALE.MINUTES.FIVE,
    ...common(q, enabled),
  })

const useOnePage = (
  tab: SearchTab,
  q: string,
  enabled: boolean,
  limit: number,
  staleTime: number,
) =>
  useQuery({
    queryKey: MIRVAK_FEED_SEARCH_KEYS.tab(q, tab),
    queryFn: () => readPage(q, tab, limit),
    staleTime,
    ...common(q, enabled),
  })

export const useMirvakSearchTop = (q: string, enabled = true) => usePages('top', q, enabled)
export const useMirvakSearchUsers = (q: string, enabled = true) => usePages('users', q, enabled)
export const useMirvakSearchSounds = (q: string, enabled = true) => usePages('sounds', q, enabled)
export const useMirvakSearchLive = (q: string, enabled = true) =>
  useOnePage('live', q, enabled, 30, STALE.MINUTES.ONE)
export const useMirvakSearchHashtags = (q: string, enabled = true) =>
  useOnePage('hashtags', q, enabled, 50, STALE.MINUTES.FIVE)

// Videos and photos are looked for in the same answer.
/**
 * The app's own road is `useMirvakSearchTop` itself. So are `useMirvakSearchPhotos` and
 * `useMirvakFeedSearch`.
 */
export const useMirvakSearchVideos = useMirvakSearchTop
export const useMirvakSearchPhotos = useMirvakSearchTop
export const useMirvakFeedSearch = useMirvakSearchTop

type Pages = Pick<InfiniteData<FeedSearchPage>, 'pages'> | undefined

export const selectPostUriPages = (data: Pages) =>
  data?.pages.map(({posts}) => posts.map(({post}) => post)) ?? []
/**
 * For a page that takes the answer apart by itself; the app's own road is `selectPostUriPages`, and a query
 * for each other kind. So are `selectContentMode`, `selectLiveStreams`, `selectSounds` and
 * `selectHashtags`.
 */
export const selectPostUris = (data: Pages) => selectPostUriPages(data).flat()

// What stands beside the posts comes with the first page alone.
export const selectUsers = (data: Pages) => data?.pages[0]?.users ?? []
export const selectContentMode = (data: Pages) => data?.pages[0]?.contentMode ?? 'open'
export const selectLiveStreams = (data: Pages) => data?.pages[0]?.liveStreams ?? []
export const selectSounds = (data: Pages) => data?.pages[0]?.sounds ?? []
export const selectHashtags = (data: Pages) => data?.pages[0]?.hashtags ?? []
