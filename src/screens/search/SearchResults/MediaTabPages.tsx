/*
 * Shows videos or photos as a masonry grid, from a search when the query counts as one and from a
 * feed when it doesn't. Both ways filter posts by their kind of media and let useLoadOn fetch on,
 * since a page of posts may hold few that fit. Both tabs share the same two components and differ
 * in the filter, the feed and the words for an empty page.
 */
import {useLingui} from '@lingui/react/macro'
import {useWindowDimensions} from 'react-native'
import {VIDEO_FEED_URI} from '@/atproto/built-in-feeds'
import {tilesThatFit} from '@/components/feeds/masonry/layout'
import {MasonryGridSkeleton} from '@/components/feeds/masonry/MasonryGridSkeleton'
import {PostMasonryGrid} from '@/components/feeds/masonry/PostMasonryGrid'
import {EmptyState, FailedState, LoadingState} from '@/components/search/states'
import {mediaOf} from '@/lib/records/post'
import {countsAsSearch} from '@/lib/strings/limits'
import {useDiscoverGridPosts} from '@/state/feeds/queries/grids/discover'
import {type GridFeed, useFeedGridPosts} from '@/state/feeds/queries/grids/grid-feed'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'
import {useLoadOn} from '@/state/queries/useLoadOn'
import {useHydratedPosts} from '@/state/search/queries/hydrate'
import {selectPostUriPages, useMirvakSearchTop} from '@/state/search/queries/own'

interface Props {
  query: string
  active: boolean
}

/**
 * Goes by the type of the post's media; a post without media is neither a video nor a photo.
 */
const isVideo = ({post}: FeedDisplayItem) => mediaOf(post)?.type === 'video'
const isPhoto = ({post}: FeedDisplayItem) => mediaOf(post)?.type === 'images'

export function VideosTabPage({query, active}: Props) {
  const {t} = useLingui()
  return countsAsSearch(query) ? (
    <FoundMedia
      query={query}
      active={active}
      holds={isVideo}
      nothing={t`No videos found for “${query}”`}
    />
  ) : (
    <DiscoveredVideos active={active} />
  )
}

export function PhotosTabPage({query, active}: Props) {
  const {t} = useLingui()
  return countsAsSearch(query) ? (
    <FoundMedia
      query={query}
      active={active}
      holds={isPhoto}
      nothing={t`No photos found for “${query}”`}
    />
  ) : (
    <DiscoveredPhotos active={active} />
  )
}

interface FoundProps {
  query: string
  active: boolean
  holds: (item: FeedDisplayItem) => boolean
  nothing: string
}

/**
 * Works in two steps: the search gives only the addresses of posts, and useHydratedPosts turns
 * them into posts that can be filtered and drawn.
 */
function FoundMedia({query, active, holds, nothing}: FoundProps) {
  const {height} = useWindowDimensions()
  const search = useMirvakSearchTop(query, active)
  const {data, isError, refetch} = search
  const hydrated = useHydratedPosts(selectPostUriPages(data), active)
  const items = hydrated.posts.filter(holds)
  // Counts what is left after the filter. If eight tiles fit and a page of twenty posts holds
  // three videos, the count is 3 of 8. While posts are still being hydrated the count is too low,
  // so isBusy marks that time, as it does when the tab is inactive.
  const {isLoadingOn, more} = useLoadOn({
    count: items.length,
    enough: tilesThatFit(height),
    pageCount: data?.pages.length ?? 0,
    isBusy: hydrated.isPending || !active,
    query: search,
  })
  // Looked at before any error: once there are tiles, a failed next page is handed to the grid
  // with its own retry and doesn't replace them.
  if (items.length) {
    return (
      <PostMasonryGrid
        testID="searchMedia"
        items={items}
        play={active}
        onEndReached={more}
        isFetchingNext={isLoadingOn}
        nextError={search.isFetchNextPageError && search.error}
        onRetryNext={search.fetchNextPage}
      />
    )
  }
  if (isError && !data) return <FailedState onRetry={refetch} />
  // Posts on their way or further pages may still bring something that fits, so the empty message
  // waits for both.
  if (!data || hydrated.isLoading || isLoadingOn) return <LoadingState />
  // The search worked but its posts could not be fetched: only that second step is tried again.
  return hydrated.isError ? (
    <FailedState onRetry={hydrated.retry} />
  ) : (
    <EmptyState message={nothing} />
  )
}

interface DiscoveredProps {
  active: boolean
}

function DiscoveredVideos({active}: DiscoveredProps) {
  const {t} = useLingui()
  // The descriptor joins a kind and the feed's address with a bar; both must stay in this form for
  // the feed to be found.
  const feed = useFeedGridPosts(`feedgen|${VIDEO_FEED_URI}`, undefined, active)
  return <DiscoveredMedia feed={feed} active={active} holds={isVideo} nothing={t`No videos yet.`} />
}

function DiscoveredPhotos({active}: DiscoveredProps) {
  const {t} = useLingui()
  const feed = useDiscoverGridPosts(true, active)
  return <DiscoveredMedia feed={feed} active={active} holds={isPhoto} nothing={t`No photos yet.`} />
}

interface MediaProps extends DiscoveredProps {
  feed: GridFeed
  holds: (item: FeedDisplayItem) => boolean
  nothing: string
}

/** What there is to look at before anything was typed. */
function DiscoveredMedia({feed, active, holds, nothing}: MediaProps) {
  const {height} = useWindowDimensions()
  // The feed may carry other posts too, so it goes through the same filter as a search.
  const items = feed.items.filter(holds)
  const {isLoadingOn, more} = useLoadOn({
    count: items.length,
    enough: tilesThatFit(height),
    pageCount: feed.pageCount,
    isBusy: !active,
    query: feed,
  })
  if (items.length) {
    return (
      <PostMasonryGrid
        testID="searchMedia"
        items={items}
        play={active}
        onEndReached={more}
        isFetchingNext={isLoadingOn}
        nextError={feed.isFetchNextPageError && feed.error}
        onRetryNext={feed.fetchNextPage}
      />
    )
  }
  // The skeleton also stays while further pages are fetched for a first tile. Only then does an
  // empty grid mean a failure or that there is nothing yet.
  if (feed.isLoading || isLoadingOn) return <MasonryGridSkeleton active={active} />
  return feed.isError ? <FailedState onRetry={feed.refetch} /> : <EmptyState message={nothing} />
}
