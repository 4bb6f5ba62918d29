import {type ComponentProps, type ReactElement, useState} from 'react'
import {useWindowDimensions} from 'react-native'
import type {GridFeed} from '@/state/feeds/queries/grids/grid-feed'
import {useLoadOn} from '@/state/queries/useLoadOn'
import {tilesThatFit} from './layout'
import {PostMasonryGrid} from './PostMasonryGrid'

export interface FeedGridState {
  loading: boolean
  failed: boolean
  empty: boolean
  onRetry: () => void
}

type GridProps = Omit<
  ComponentProps<typeof PostMasonryGrid>,
  | 'items'
  | 'play'
  | 'isFetchingNext'
  | 'nextError'
  | 'onRetryNext'
  | 'onEndReached'
  | 'refreshing'
  | 'onRefresh'
  | 'ListEmptyComponent'
  | 'ListFooterComponent'
>

interface Props extends GridProps {
  feed: GridFeed
  /** It is in front: only then it plays, and loads further pages. */
  isActive: boolean
  /** What stands in place of the tiles while there are none. */
  renderState: (state: FeedGridState) => ReactElement
  /** What stands below the last tile when nothing more can come. */
  renderEnd?: () => ReactElement
  /** It goes on by itself until so many tiles are there; without it, until they fill the window. */
  enough?: number
  /** So many pages in a row at most, counted anew when `visit` changes. */
  mostPages?: number
  visit?: number
}

/** The posts of any feed as tiles, with all that can happen to a list that comes page by page. */
export function FeedGrid({
  feed,
  isActive,
  renderState,
  renderEnd,
  enough,
  mostPages,
  visit,
  ...grid
}: Props) {
  const {height} = useWindowDimensions()
  const [isRefreshing, setRefreshing] = useState(false)
  const {items, isError, isFetchNextPageError, fetchNextPage, refetch} = feed
  const {isLoadingOn, more} = useLoadOn({
    count: items.length,
    enough: enough ?? tilesThatFit(height),
    pageCount: feed.pageCount,
    isBusy: !isActive || feed.isLoading || feed.isRefetching,
    query: feed,
    mostPages,
    round: visit,
  })
  const loading = feed.isLoading || isLoadingOn
  const failed = !loading && (isError || isFetchNextPageError)
  const hasEnded = items.length > 0 && !loading && !feed.hasNextPage
  return (
    <PostMasonryGrid
      {...grid}
      items={items}
      play={isActive}
      onEndReached={isActive ? more : undefined}
      isFetchingNext={items.length > 0 && isLoadingOn}
      nextError={items.length > 0 && isFetchNextPageError && feed.error}
      onRetryNext={fetchNextPage}
      refreshing={isRefreshing}
      onRefresh={async () => {
        setRefreshing(true)
        await refetch()
        setRefreshing(false)
      }}
      ListEmptyComponent={renderState({
        loading,
        failed,
        empty: !loading && !failed,
        onRetry: () => void (isFetchNextPageError ? fetchNextPage() : refetch()),
      })}
      {...(hasEnded && renderEnd && {ListFooterComponent: renderEnd()})}
    />
  )
}
