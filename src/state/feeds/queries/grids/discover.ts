import {pause} from '@/base/pause'
import {DISCOVER, NETWORK_DISCOVER} from '@/lib/feeds/api/descriptor'
import {
  areSuggestionsDown,
  retrySuggested,
  useSuggestedStatus,
} from '@/lib/feeds/api/sources/suggested'
import {onAppStateChange} from '@/platform/app-state'
import {RQKEY} from '@/state/feeds/queries/keys'
import {useContentMode} from '@/state/feeds/selected-feed/content-mode'
import {queryClient} from '@/state/queries/client'
import {useSession} from '@/state/session'
import {type GridFeed, useFeedGridPosts} from './grid-feed'

const SUGGESTED = `${DISCOVER}|suggested`

/** What there is to look around in: suggestions, and without them the own feed, the network's or both. */
export function useDiscoverGridPosts(gridOnly = true, enabled = true): GridFeed {
  const {hasSession} = useSession()
  const isSuggested = useSuggestedStatus() !== 'down' && hasSession
  const mode = useContentMode()
  const read = (isChosen: boolean) => [undefined, enabled && isChosen, false, gridOnly] as const
  const suggested = useFeedGridPosts(SUGGESTED, ...read(isSuggested))
  const own = useFeedGridPosts(DISCOVER, ...read(!isSuggested && mode !== 'open'))
  const network = useFeedGridPosts(
    NETWORK_DISCOVER,
    ...read(!isSuggested && mode !== 'mirvak_only'),
  )
  if (isSuggested) return suggested
  const general = mode === 'open' ? network : mode === 'mirvak_only' ? own : bothFeeds(own, network)
  return {
    ...general,
    async refetch() {
      if (!hasSession || !retrySuggested()) return general.refetch()
      // By then they are drawn again, and can be read.
      await pause(0)
      const isRead = await suggested.refetch()
      // Then the general posts are back, as old as they were.
      return areSuggestionsDown() ? general.refetch() : isRead
    },
  }
}

/** What the suggestions hold since they failed are the general posts that stood in for them. */
onAppStateChange(state => {
  if (state !== 'active' || !retrySuggested()) return
  void queryClient.invalidateQueries({queryKey: RQKEY(SUGGESTED), refetchType: 'none'})
})

/** One after the other. While one of them works, so does the grid. */
export function bothFeeds(first: GridFeed, second: GridFeed): GridFeed {
  const next = first.hasNextPage ? first : second
  const known = new Set(first.items.map(({uri}) => uri))
  return {
    items: [...first.items, ...second.items.filter(({uri}) => !known.has(uri))],
    isLoading: first.isLoading && second.isLoading,
    isError: first.isError && second.isError,
    error: next.error,
    pageCount: first.pageCount + second.pageCount,
    isFetchingNextPage: first.isFetchingNextPage || second.isFetchingNextPage,
    isFetchNextPageError: next.isFetchNextPageError,
    hasNextPage: first.hasNextPage || second.hasNextPage,
    fetchNextPage: next.fetchNextPage,
    refetch: async () => (await Promise.all([first.refetch(), second.refetch()])).includes(true),
    isRefetching: first.isRefetching || second.isRefetching,
    updatedAt: first.updatedAt || second.updatedAt,
  }
}
