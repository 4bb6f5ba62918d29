import {type ReactElement, type ReactNode, useState} from 'react'
import {View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {Error as LoadError} from '@/components/List/Error'
import {List} from '@/components/List/List'
import {NextPage} from '@/components/List/NextPage'
import {Empty} from '@/components/notes/Empty'
import type {PageProps} from '@/components/Pager/PagerItem'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {useAskOn} from '@/state/queries/useAskOn'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {CART_STRIP_HEIGHT} from '@/state/shell/bar-metrics/shell-layout'

/** A list that is there at once, or comes page by page. */
export interface Source {
  isPending: boolean
  isFetching: boolean
  error: unknown
  refetch: () => Promise<unknown>
  hasNextPage?: boolean
  isFetchingNextPage?: boolean
  fetchNextPage?: (options?: {cancelRefetch?: boolean}) => Promise<unknown>
}

interface Props<Item> {
  page: PageProps
  items: Item[]
  keyOf: (item: Item) => string
  render: (item: Item) => ReactElement
  /** Stands above the items, whatever becomes of them. */
  head?: ReactNode
  /** Stands below the last of them. */
  foot?: ReactElement
  loading: ReactNode
  empty: {icon: IconComponent; sentence: string; action?: {label: string; onPress: () => void}}
  source: Source
}

/** One tab of a store: its items, or what stands in their place. */
export function StoreList<Item>({
  page,
  items,
  keyOf,
  render,
  head,
  foot,
  loading,
  empty,
  source,
}: Props<Item>) {
  const {scrollElRef, headerHeight, minHeight} = page
  const {isPending, isFetching, isFetchingNextPage = false, hasNextPage = false, error} = source
  const fetchNextPage: NonNullable<Source['fetchNextPage']> = source.fetchNextPage ?? source.refetch
  const bottom = useBottomBarOffset(24 + CART_STRIP_HEIGHT)
  const [isRefreshing, setRefreshing] = useState(false)
  // A page can be empty and not the last.
  const goesOn = !items.length && hasNextPage && !error
  const asksOn = goesOn && !isFetching
  // It can be drawn before its source is.
  useAskOn(asksOn, () => fetchNextPage({cancelRefetch: false}))
  return (
    <List
      ref={scrollElRef}
      data={items}
      keyExtractor={keyOf}
      renderItem={({item}) => render(item)}
      headerOffset={headerHeight}
      contentContainerStyle={{minHeight, paddingBottom: bottom}}
      nestedScrollEnabled
      ListHeaderComponent={<View style={a.pt_lg}>{head}</View>}
      ListEmptyComponent={
        <View>
          {(isPending && !error) || goesOn ? (
            loading
          ) : error ? (
            <LoadError message={cleanError(error)} onRetry={() => void source.refetch()} />
          ) : (
            <Empty {...empty} page />
          )}
        </View>
      }
      ListFooterComponent={
        items.length > 0 && hasNextPage ? (
          <NextPage query={{isFetchingNextPage, hasNextPage, error, fetchNextPage}} />
        ) : (
          foot
        )
      }
      onEndReachedThreshold={2}
      onEndReached={() => {
        if (hasNextPage && !isFetching && !error) void fetchNextPage()
      }}
      refreshing={isRefreshing}
      onRefresh={async () => {
        setRefreshing(true)
        await source.refetch()
        setRefreshing(false)
      }}
    />
  )
}
