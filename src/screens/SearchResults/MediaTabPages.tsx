import {useLingui} from '@lingui/react/macro'
import {useWindowDimensions} from 'react-native'
import {MasonryGridSkeleton} from '@/components/masonry/MasonryGridSkeleton'
import {PostMasonryGrid} from '@/components/masonry/PostMasonryGrid'
import {useLoadOn} from '@/components/search/load-on'
import {EmptyState, FailedState, LoadingState} from '@/components/search/states'
import {mediaOf} from '@/components/video-card/measures'
import {countsAsSearch} from '@/lib/search/words'
import type {FeedDisplayItem} from '@/state/queries/post-feed/types'
import {useHydratedPosts} from '@/state/queries/search/hydrate'
import {selectPostUriPages, useMirvakSearchTop} from '@/state/queries/search/own'

/** What there is to see before anything was typed. */
export interface Discovered {
  items: readonly FeedDisplayItem[]
  isLoading: boolean
  isError: boolean
  isFetchingNextPage: boolean
  fetchNextPage: () => unknown
  refetch: () => unknown
}

interface Props {
  query: string
  active: boolean
  discovered: Discovered
}

export function VideosTabPage(props: Props) {
  const {t} = useLingui()
  const {query} = props
  return (
    <MediaTabPage
      {...props}
      type="video"
      nothing={t`No videos found for “${query}”`}
      nothingYet={t`No videos yet.`}
    />
  )
}

export function PhotosTabPage(props: Props) {
  const {t} = useLingui()
  const {query} = props
  return (
    <MediaTabPage
      {...props}
      type="images"
      nothing={t`No photos found for “${query}”`}
      nothingYet={t`No photos yet.`}
    />
  )
}

interface MediaProps extends Props {
  type: 'video' | 'images'
  nothing: string
  nothingYet: string
}

function MediaTabPage({query, active, discovered, type, nothing, nothingYet}: MediaProps) {
  const holds = ({post}: FeedDisplayItem) => mediaOf(post)?.type === type
  return countsAsSearch(query) ? (
    <FoundMedia query={query} active={active} holds={holds} nothing={nothing} />
  ) : (
    <DiscoveredMedia discovered={discovered} holds={holds} nothing={nothingYet} />
  )
}

interface FoundProps {
  query: string
  active: boolean
  holds: (item: FeedDisplayItem) => boolean
  nothing: string
}

/** A window holds no more of them. */
const tilesThatFit = (height: number) => Math.ceil(height / 110)

function FoundMedia({query, active, holds, nothing}: FoundProps) {
  const {height} = useWindowDimensions()
  const search = useMirvakSearchTop(query, active)
  const {data, isError, refetch} = search
  const hydrated = useHydratedPosts(selectPostUriPages(data), active)
  const items = hydrated.posts.filter(holds)
  const {isLoadingOn, more} = useLoadOn({
    count: items.length,
    enough: tilesThatFit(height),
    pageCount: data?.pages.length ?? 0,
    isBusy: hydrated.isPending || !active,
    query: search,
  })
  if (items.length) {
    return <PostMasonryGrid items={items} onEndReached={more} isFetchingNext={isLoadingOn} />
  }
  if (isError && !data) return <FailedState onRetry={refetch} />
  if (!data || hydrated.isLoading || isLoadingOn) return <LoadingState />
  return hydrated.isError ? (
    <FailedState onRetry={hydrated.retry} />
  ) : (
    <EmptyState message={nothing} />
  )
}

interface DiscoveredProps {
  discovered: Discovered
  holds: (item: FeedDisplayItem) => boolean
  nothing: string
}

function DiscoveredMedia({discovered, holds, nothing}: DiscoveredProps) {
  const items = discovered.items.filter(holds)
  if (items.length) {
    return (
      <PostMasonryGrid
        items={items}
        onEndReached={discovered.fetchNextPage}
        isFetchingNext={discovered.isFetchingNextPage}
      />
    )
  }
  if (discovered.isLoading) return <MasonryGridSkeleton />
  return discovered.isError ? (
    <FailedState onRetry={discovered.refetch} />
  ) : (
    <EmptyState message={nothing} />
  )
}
