/*
 * Draws a search field above a list of choices, for any kind of item. It keeps no state: the
 * caller owns the query, supplies the matching items and says how each is keyed and drawn. While
 * loading, the given placeholder replaces the list but the field stays in place, so typing is not
 * interrupted. A footer under the rows tells of failure or emptiness.
 */
import type {ReactElement, ReactNode} from 'react'
import {View} from 'react-native'
import {List} from '@/components/List/List'
import {ListMaybePlaceholder} from '@/components/List/ListMaybePlaceholder'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'

interface Props<Item> {
  searchLabel: string
  query: string
  setQuery: (query: string) => void
  items: Item[]
  /**
   * Has to be unique among the items, since the list tells its rows apart by it. Callers remove
   * duplicates beforehand.
   */
  keyOf: (item: Item) => string
  renderItem: (item: Item) => ReactElement
  isLoading: boolean
  /**
   * A falsy value means no failure. Otherwise the message goes into the footer, below the rows
   * already there.
   */
  error: unknown
  onRetry: () => void
  /**
   * Can fire again while a page is still on its way, so the caller has to guard against double
   * fetches.
   */
  onEndReached?: () => void
  emptyMessage: string
  /** Stands for the rows until they are there. */
  loading: ReactNode
}

/** Whom or what one can choose: what is at hand, or what a search finds. */
export function Candidates<Item>({
  searchLabel,
  query,
  setQuery,
  items,
  keyOf,
  renderItem,
  isLoading,
  error,
  onRetry,
  onEndReached,
  emptyMessage,
  loading,
}: Props<Item>) {
  return (
    <>
      <View style={[a.px_lg, a.pt_sm, a.pb_md]}>
        <SearchInput
          testID="wizardSearch"
          label={searchLabel}
          value={query}
          onChangeText={setQuery}
        />
      </View>
      {isLoading ? (
        loading
      ) : (
        <List
          data={items}
          keyExtractor={keyOf}
          renderItem={({item}) => renderItem(item)}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          contentContainerStyle={a.pb_2xl}
          onEndReachedThreshold={2}
          onEndReached={onEndReached}
          ListFooterComponent={
            items.length > 1 && !error ? null : (
              <ListMaybePlaceholder
                isError={Boolean(error)}
                errorMessage={error ? cleanError(error) : undefined}
                emptyType={query ? 'results' : 'page'}
                emptyMessage={emptyMessage}
                onRetry={onRetry}
              />
            )
          }
        />
      )}
    </>
  )
}
