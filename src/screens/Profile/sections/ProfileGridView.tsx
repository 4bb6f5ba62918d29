import {useLingui} from '@lingui/react/macro'
import {type Ref, useEffect, useState} from 'react'
import {View} from 'react-native'
import {EditBig_Stroke1_Corner0_Rounded as Write} from '@/components/icons/EditBig'
import {List} from '@/components/List/List'
import {Loader} from '@/components/Loader/Loader'
import {GridTiles} from '@/components/masonry/GridTiles'
import {MasonryGridSkeleton} from '@/components/masonry/MasonryGridSkeleton'
import {Empty} from '@/components/notes/Empty'
import type {PageProps} from '@/components/Pager/PagerItem'
import {type PageHandle, usePageTop} from '@/components/Pager/usePageTop'
import {SPINE} from '@/components/spine/geometry'
import {atoms as a} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import type {VideoFeedSource} from '@/state/video-feed/source'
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

/** The whole grid is one row: its columns are as long as they are. */
const ROWS = [{key: 'grid'}]
const NO_ROWS: typeof ROWS = []
const AHEAD = 2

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
  const {bottom} = useSafeAreaInsets()
  const [isRefreshing, setRefreshing] = useState(false)
  const {items, isFetchingNextPage, isSearching, fetchNextPage, refetch} = grid
  usePageTop({ref, headerHeight, isFocused, scrollElRef, reload: refetch})

  const searches = isFocused && isSearching && !isFetchingNextPage
  useEffect(() => {
    if (searches) void fetchNextPage()
  }, [searches, fetchNextPage])

  return (
    <List
      ref={scrollElRef}
      testID={testID}
      data={items.length ? ROWS : NO_ROWS}
      keyExtractor={({key}) => key}
      renderItem={() => <GridTiles items={items} source={source} />}
      headerOffset={headerHeight}
      contentContainerStyle={{minHeight}}
      nestedScrollEnabled
      ListEmptyComponent={<NoTiles grid={grid} {...empty} />}
      ListFooterComponent={
        <View
          style={[
            a.align_center,
            a.justify_center,
            {minHeight: bottom + SPINE.PILL_H + 24, paddingVertical: 24},
          ]}
        >
          {isFetchingNextPage && items.length > 0 && <Loader size="xl" />}
        </View>
      }
      onEndReachedThreshold={AHEAD}
      onEndReached={() => void fetchNextPage()}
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
    ? t`There is a block between you and this account, so its posts can't be shown.`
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
