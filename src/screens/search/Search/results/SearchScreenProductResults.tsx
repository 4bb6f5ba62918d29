/*
 * Searches things on sale and lays them out as a grid of two columns that loads more near its end.
 * The loaded pages are flattened into one array and passed through welcome before anything is
 * decided, so the empty, loading and failed states depend on what is left after that. A tap on a
 * card opens the product's page.
 */
import {useLingui} from '@lingui/react/macro'
import type {Ref} from 'react'
import {MasonryList} from '@/components/feeds/masonry/MasonryList'
import type {ListRef} from '@/components/List/List'
import {NextPage} from '@/components/List/NextPage'
import {usePull} from '@/components/List/usePull'
import {atoms as a} from '@/components/theme'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useWelcome} from '@/state/people/queries/my-accounts/avoided'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useProductSearchQuery} from '@/state/shop/queries/products'
import {rowsOf} from '@/state/trade/queries/pages'
import {ProductSearchCard} from './ProductSearchCard'
import {EmptyState, Failed, Loader, NoResultsText} from './states'

const GAP = 12
const keyOf = ({id}: CommerceProduct) => id

interface Props {
  query: string
  ref?: Ref<ListRef<CommerceProduct>>
}

export function SearchScreenProductResults({query, ref}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const bottom = useBottomBarOffset(24)
  const search = useProductSearchQuery(query)
  const {data, error, hasNextPage, isFetching, isPlaceholderData, fetchNextPage} = search
  const {refreshing, onRefresh} = usePull(search.refetch)
  const welcome = useWelcome()
  // Products kept from the words before count as none, so the loader shows instead of tiles that
  // answer another query.
  const products = isPlaceholderData ? [] : welcome(rowsOf(data, page => page.products))
  if (!query) return <EmptyState messageText={t`Type a word to find things on sale.`} />
  // The order matters: an error is told before the missing data is looked at, or the loader would
  // hide it. Once there are products, an error leaves the grid standing.
  if (!products.length) {
    if (error) return <Failed error={error} onRetry={() => void search.refetch()} />
    if (!data || isPlaceholderData) return <Loader />
    return (
      <EmptyState>
        <NoResultsText query={query} />
      </EmptyState>
    )
  }
  // With a GAP of 12 the sides get 16 - 6 = 10.
  return (
    <MasonryList
      ref={ref}
      data={products}
      keyExtractor={keyOf}
      columns={2}
      gap={GAP}
      renderTile={product => (
        <ProductSearchCard
          product={product}
          onPress={productId => navigation.push('ProductDetail', {productId})}
        />
      )}
      keyboardDismissMode="on-drag"
      style={a.flex_1}
      contentContainerStyle={{
        paddingTop: GAP,
        paddingHorizontal: 16 - GAP / 2,
        paddingBottom: bottom,
      }}
      ListFooterComponent={<NextPage query={search} />}
      onEndReachedThreshold={2}
      onEndReached={() => {
        // The end can be reached again while a page is on its way, so nothing is asked for during
        // a fetch. After an error scrolling asks for nothing either.
        if (hasNextPage && !isFetching && !error) void fetchNextPage()
      }}
      refreshing={refreshing}
      onRefresh={onRefresh}
    />
  )
}
