import type {ReactElement, ReactNode, Ref} from 'react'
import {View} from 'react-native'
import {eachOnce} from '@/base/each-once'
import type {IconComponent} from '@/components/icons/template'
import {cleanError} from '@/lib/errors/texts'
import {useAskOn} from '@/state/queries/useAskOn'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {List, type ListProps, type ListRef} from './List'
import {ListMaybePlaceholder} from './ListMaybePlaceholder'
import {NextPage} from './NextPage'
import {usePull} from './usePull'

interface Props<Item> {
  items: Item[]
  keyOf: (item: Item) => string
  renderItem: (row: {item: Item; index: number}) => ReactElement | null
  /** Drawn until the first page is there. */
  loading: ReactNode
  emptyMessage?: string
  emptyIcon?: IconComponent
  /** In the place of the plain words, where there is nothing and where it could not be loaded. */
  empty?: ReactNode
  failed?: ReactNode
  /** Stands over the rows, and over what is in their place. */
  top?: ReactElement
  /** Stands below the rows, where there are any. */
  end?: ReactNode
  ref?: Ref<ListRef<Item>>
  /** How high what lies over the end of the list is. */
  foot?: number
  list?: Pick<
    ListProps<Item>,
    | 'onItemSeen'
    | 'onEndReachedThreshold'
    | 'keyboardDismissMode'
    | 'keyboardShouldPersistTaps'
    | 'extraData'
    | 'recycles'
  >
  query: {
    isPending: boolean
    isFetching: boolean
    isFetchingNextPage: boolean
    hasNextPage: boolean
    error: unknown
    refetch: Parameters<typeof usePull>[0]
    fetchNextPage: (options?: {cancelRefetch?: boolean}) => Promise<unknown>
  }
}

/** A search in the list, or its end, may have asked for the page in the same moment. */
const ONCE = {cancelRefetch: false}

/** A list that is loaded page by page, with all that can be in the place of its rows. */
export function PagedList<Item>({
  items: all,
  keyOf,
  renderItem,
  loading,
  emptyMessage,
  emptyIcon,
  empty,
  failed,
  top,
  end,
  ref,
  foot = 0,
  list,
  query,
}: Props<Item>) {
  const items = eachOnce(all, keyOf)
  const {isPending, isFetching, hasNextPage, error} = query
  const {refreshing, onRefresh} = usePull(query.refetch)
  const bottom = useBottomBarOffset(24 + foot)
  // A page can be empty and not the last: who was on it has left the network.
  const goesOn = !items.length && hasNextPage && !error
  const asksOn = goesOn && !isFetching
  const {fetchNextPage} = query
  useAskOn(asksOn, () => fetchNextPage(ONCE))
  const isLoading = !items.length && ((isPending && !error) || goesOn)
  const told = error ? failed : empty
  const instead = isLoading ? (
    loading
  ) : told ? (
    told
  ) : (
    <ListMaybePlaceholder
      isError={Boolean(error)}
      errorMessage={error ? cleanError(error) : undefined}
      emptyMessage={emptyMessage}
      emptyIcon={emptyIcon}
      onRetry={() => void query.refetch()}
    />
  )
  // What stands over the rows scrolls, too, and is the same view whatever comes below it.
  if (!items.length && !top) return instead
  return (
    <List
      data={items}
      keyExtractor={keyOf}
      renderItem={renderItem}
      contentContainerStyle={{paddingBottom: bottom}}
      refreshing={refreshing}
      onRefresh={onRefresh}
      onEndReachedThreshold={3}
      {...list}
      ref={ref}
      onEndReached={() => {
        if (hasNextPage && !isFetching && !error) void fetchNextPage(ONCE)
      }}
      ListHeaderComponent={top}
      ListEmptyComponent={<View>{instead}</View>}
      ListFooterComponent={
        items.length ? (
          <>
            {end}
            <NextPage query={query} />
          </>
        ) : null
      }
    />
  )
}
