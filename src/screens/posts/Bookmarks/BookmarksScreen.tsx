import {useLingui} from '@lingui/react/macro'
import {useFocusEffect} from '@react-navigation/native'
import {useCallback, useState} from 'react'
import * as Layout from '@/components/Layout'
import {List} from '@/components/List/List'
import {ListFooter} from '@/components/List/ListFooter'
import {PostFeedLoadingPlaceholder} from '@/components/placeholders/lists'
import {Post} from '@/components/posts/Post'
import {useAnalytics} from '@/state/analytics/analytics'
import {usePostViewTracking} from '@/state/analytics/post-view'
import {useBookmarksQuery} from '@/state/posts/queries/bookmarks/query'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useSetMinimalShellMode} from '@/state/shell/minimal-mode'
import {BookmarkNotFound} from './BookmarkNotFound'
import {BookmarksEmpty} from './BookmarksEmpty'
import {type BookmarkRow, bookmarkRows} from './rows'

export function BookmarksScreen() {
  const {t} = useLingui()
  const {metric} = useAnalytics()
  const setMinimalShellMode = useSetMinimalShellMode()
  useFocusEffect(
    useCallback(() => {
      setMinimalShellMode(false)
      metric('bookmarks:view')
    }, [setMinimalShellMode, metric]),
  )
  return (
    <Layout.Screen testID="bookmarksScreen">
      <Layout.ViewHeader title={t`Saved posts`} />
      <BookmarksInner />
    </Layout.Screen>
  )
}

/** In screens. */
const AHEAD = 4

function BookmarksInner() {
  const query = useBookmarksQuery()
  const {data, error, isFetchingNextPage, hasNextPage, fetchNextPage, refetch} = query
  const trackView = usePostViewTracking('Bookmarks')
  const [isRefreshing, setRefreshing] = useState(false)
  const bottom = useBottomBarOffset(24)
  const rows = bookmarkRows({isLoading: query.isLoading, error, pages: data?.pages})
  const isEmpty = rows[0]?.type === 'empty'
  return (
    <List
      data={rows}
      keyExtractor={({key}) => key}
      getItemType={({type}) => type}
      renderItem={({item, index}) => <Row row={item} isFirst={index === 0} />}
      onItemSeen={row => {
        if (row.type === 'bookmark') trackView(row.bookmark.item)
      }}
      refreshing={isRefreshing}
      onRefresh={async () => {
        setRefreshing(true)
        await refetch().catch(() => {})
        setRefreshing(false)
      }}
      onEndReachedThreshold={AHEAD}
      onEndReached={() => {
        if (!isFetchingNextPage && hasNextPage && !error) fetchNextPage().catch(() => {})
      }}
      contentContainerStyle={{paddingBottom: bottom}}
      ListFooterComponent={
        <ListFooter
          isFetchingNextPage={isFetchingNextPage}
          error={error}
          onRetry={fetchNextPage}
          style={(isEmpty || !rows.length) && {borderTopWidth: 0}}
        />
      }
    />
  )
}

type SavedRow = Extract<BookmarkRow, {type: 'bookmark'}>

function BookmarkItem({item, hideTopBorder}: {item: SavedRow; hideTopBorder: boolean}) {
  const {metric} = useAnalytics()
  return (
    <Post
      post={item.bookmark.item}
      hideTopBorder={hideTopBorder}
      onBeforePress={() => metric('bookmarks:post-clicked')}
    />
  )
}

function Row({row, isFirst}: {row: BookmarkRow; isFirst: boolean}) {
  switch (row.type) {
    case 'loading':
      return <PostFeedLoadingPlaceholder />
    case 'empty':
      return <BookmarksEmpty />
    case 'bookmark':
      return <BookmarkItem item={row} hideTopBorder={isFirst} />
    case 'bookmarkNotFound':
      return <BookmarkNotFound uri={row.key} hideTopBorder={isFirst} />
  }
}
