import {useLingui} from '@lingui/react/macro'
import {type Ref, useState} from 'react'
import {MasonryGridSkeleton} from '@/components/feeds/masonry/MasonryGridSkeleton'
import {PostMasonryGrid} from '@/components/feeds/masonry/PostMasonryGrid'
import {EditBig_Stroke1_Corner0_Rounded as Write} from '@/components/icons/EditBig'
import {Empty} from '@/components/notes/Empty'
import type {PageProps} from '@/components/Pager/PagerItem'
import {type PageHandle, usePageTop} from '@/components/Pager/usePageTop'
import {atoms as a} from '@/components/theme'
import {useOpensAnew} from '@/state/feeds/useOpensAnew'
import {useAskOn} from '@/state/queries/useAskOn'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import type {VideoFeedSource} from '@/state/videos/source'
import type {ProfileFeedGrid} from './useProfileFeedGrid'

export interface EmptyGrid {
  emptyStateMessage?: string
  emptyStateButton?: Parameters<typeof Empty>[0]['action']
  emptyStateIcon?: Parameters<typeof Empty>[0]['icon']
}

interface Props extends PageProps, EmptyGrid {
  ref?: Ref<PageHandle>
  testID?: string
  grid: ProfileFeedGrid
  source: VideoFeedSource | undefined
}

/** So long the network may take until its lists have a new post. */
const LISTED_MS = 1000

/** Pictures and videos in columns, as a page under a header. */
export function ProfileGridView({
  ref,
  testID,
  grid,
  source,
  headerHeight,
  minHeight,
  isFocused,
  scrollElRef,
  ...empty
}: Props) {
  const bottom = useBottomBarOffset(24)
  const [isRefreshing, setRefreshing] = useState(false)
  const {items, isFetchingNextPage, isSearching, fetchNextPage, refetch, updatedAt, queryKey} = grid
  const {isOutdated} = grid
  useOpensAnew({queryKey, isShown: isFocused, readAt: updatedAt, read: refetch})
  usePageTop({ref, headerHeight, isFocused, scrollElRef, reload: refetch})

  // Whoever is deep in it keeps their place, and finds what is new once they are back at its top.
  useWhileInFront(() => {
    const timer = setTimeout(() => {
      if (scrollElRef.current?.getAbsoluteLastScrollOffset() <= headerHeight) void refetch()
    }, LISTED_MS)
    return () => clearTimeout(timer)
  }, isFocused && isOutdated)

  const searches = isFocused && isSearching && !isFetchingNextPage
  useAskOn(searches, fetchNextPage)

  return (
    <PostMasonryGrid
      ref={scrollElRef}
      testID={testID}
      items={items}
      round={grid.round}
      source={source}
      play={isFocused}
      isFetchingNext={isFetchingNextPage && items.length > 0}
      nextError={grid.isFetchNextPageError && grid.error}
      onScrolledDownChange={isDown => !isDown && isOutdated && void refetch()}
      onEndReached={fetchNextPage}
      onRetryNext={fetchNextPage}
      headerOffset={headerHeight}
      contentContainerStyle={{minHeight, paddingBottom: bottom}}
      nestedScrollEnabled
      ListEmptyComponent={<NoTiles grid={grid} {...empty} />}
      refreshing={isRefreshing}
      onRefresh={async () => {
        setRefreshing(true)
        await refetch()
        setRefreshing(false)
      }}
    />
  )
}

function NoTiles({
  grid,
  emptyStateMessage,
  emptyStateButton,
  emptyStateIcon = Write,
}: EmptyGrid & Pick<Props, 'grid'>) {
  const {t} = useLingui()
  const {isLoading, isSearching, isError, isBlocked} = grid
  if (isLoading || isSearching) return <MasonryGridSkeleton />
  const sentence = isBlocked
    ? t`There is a block between you and this account, so its posts can’t be shown.`
    : isError
      ? t`This could not be loaded. Pull down to try again.`
      : (emptyStateMessage ?? t`Nothing here yet.`)
  return (
    <Empty
      icon={emptyStateIcon}
      sentence={sentence}
      action={isError ? undefined : emptyStateButton}
      style={[a.w_full, {paddingVertical: 56}]}
    />
  )
}
