import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef, useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {useSteadyOrder} from '@/base/steady-order'
import {useDialogControl} from '@/components/Dialog'
import {MasonryList} from '@/components/feeds/masonry/MasonryList'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useAnnounced} from '@/components/kit/announced'
import * as Layout from '@/components/Layout'
import {Error as PageError} from '@/components/List/Error'
import type {ListRef} from '@/components/List/List'
import {NextPage} from '@/components/List/NextPage'
import {Empty} from '@/components/notes/Empty'
import {ShopMarketplaceSkeleton} from '@/components/shop/commerce-placeholders/Skeletons'
import {
  COMMERCE_GRID_GAP,
  COMMERCE_GRID_HORIZONTAL_PADDING,
  commerceColumns,
} from '@/components/shop/commerce-tiles/measures'
import {Field} from '@/components/studio-kit/Field'
import {atoms as a} from '@/components/theme'
import {useDebouncedValue, useDelayedLoading} from '@/lib/async/slow-values'
import {cleanError} from '@/lib/errors/texts'
import {BROWSE} from '@/lib/shop/api/products'
import {interleave} from '@/lib/shop/market/things'
import {countsAsSearch} from '@/lib/strings/limits'
import {useServiceSearchQuery} from '@/state/bookings/queries/services/services'
import {useWelcome} from '@/state/people/queries/my-accounts/avoided'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useProductSearchQuery} from '@/state/shop/queries/products'
import {useCategoriesQuery} from '@/state/shop/queries/store'
import {useSelectedCity} from '@/state/shop/selected-city'
import {joinPages, rowsOf, useRetryMissing} from '@/state/trade/queries/pages'
import {CartFab, FAB} from './CartFab'
import {CategoryPill, PillRail} from './CategoryPills'
import {CityChip} from './CityChip'
import {CityPickerDialog} from './CityPickerDialog'
import {Front, useIsFrontPending} from './Front'
import {Missing, useToldOfMissing} from './Missing'
import {Tile} from './Tile'
import {productEntry, type ShopEntry, serviceEntry} from './tiles'

interface Props {
  /** Within a page that has its own head and field. */
  embedded?: boolean
  /** What is written in that field. */
  searchInput?: string
  /** Its own field can be typed into at once. */
  autoFocus?: boolean
}

/** So long the page waits for what stands first on it. */
const FRONT_MS = 1500
/** The list lies a little over the window's sides: half a gap stands at both sides of each of its tiles. */
const OVER = COMMERCE_GRID_GAP / 2 - COMMERCE_GRID_HORIZONTAL_PADDING

const keyOf = ({key}: ShopEntry) => key
const renderTile = (entry: ShopEntry) => <Tile entry={entry} />

/** Everything on sale, to look around in or to search. */
export function ShopMarketplace({embedded = false, searchInput, autoFocus}: Props) {
  const {t} = useLingui()
  const window = useWindowDimensions()
  const bottom = useBottomBarOffset(24 + FAB)
  const picker = useDialogControl()
  const [city, setCity] = useSelectedCity()
  const [category, setCategory] = useState<string>()
  const [typed, setTyped] = useState('')
  const [isRefreshing, setRefreshing] = useState(false)
  const {steady, startOver} = useSteadyOrder()
  const words = useDebouncedValue((searchInput ?? typed).trim(), 250)
  const isSearch = countsAsSearch(words)
  const isFront = !isSearch && !category

  const {data: categories = []} = useCategoriesQuery()
  const query = useProductSearchQuery(isSearch ? words : BROWSE, {
    category,
    city: city ?? undefined,
  })
  const bookable = useServiceSearchQuery(isSearch ? words : BROWSE, {
    category,
    city: city ?? undefined,
  })
  const {isPlaceholderData} = query
  const pages = joinPages(query, bookable)
  const {hasNextPage, isFetching, error, fetchNextPage} = pages
  const welcome = useWelcome()
  const retry = useRetryMissing(query, bookable)
  const mayWait = useDelayedLoading(FRONT_MS)
  const isFrontPending = useIsFrontPending(city) || bookable.isLoading
  // Without a hook among them, they are kept while a letter is typed.
  const products = welcome(rowsOf(query.data, page => page.products))
  const services = rowsOf(bookable.data, page => page.services)
  const mixed = interleave<ShopEntry>([products.map(productEntry), services.map(serviceEntry)])
  const isWaiting = isFront && mayWait && isFrontPending
  // What comes after the first tiles goes to the end. A search has its best first.
  const isSteady = isFront && !isWaiting && !isPlaceholderData && !bookable.isPlaceholderData
  const entries = isSteady ? steady(`in ${city}`, mixed) : mixed
  const nothing = isSearch ? t`Nothing on sale matches.` : t`Nothing is on sale here yet.`
  useAnnounced(isSearch && !entries.length && !isFetching && !error && nothing)
  const isWhole = [query, bookable].every(one => one.isSuccess && !one.isPlaceholderData)
  useToldOfMissing(entries.length ? retry : undefined, {isWhole, isSearch})
  const list = useRef<ListRef<ShopEntry>>(null)
  // Other words find other things, the best of them first.
  useEffect(() => {
    if (words) list.current?.scrollToOffset({offset: 0, animated: false})
  }, [words])
  const refresh = async () => {
    setRefreshing(true)
    await pages.refetch()
    startOver()
    setRefreshing(false)
  }
  return (
    <View style={[a.flex_1, a.overflow_hidden]}>
      {!embedded && (
        <Layout.Header.Outer noBottomBorder>
          <Layout.Header.BackButton />
          <View style={a.flex_1}>
            <Field
              kind="search"
              label={t`Search the shops`}
              testID="shopSearch"
              autoFocus={autoFocus}
              value={typed}
              onChangeText={setTyped}
            />
          </View>
        </Layout.Header.Outer>
      )}
      <MasonryList
        testID="shopGrid"
        ref={list}
        data={isWaiting ? [] : entries}
        keyExtractor={keyOf}
        columns={commerceColumns(window.width).count}
        gap={COMMERCE_GRID_GAP}
        keepsSides
        renderTile={renderTile}
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="handled"
        style={{marginHorizontal: -OVER, opacity: isPlaceholderData ? 0.5 : 1}}
        contentContainerStyle={{paddingBottom: bottom}}
        ListHeaderComponent={
          <View style={[a.pb_lg, a.gap_2xl, {marginHorizontal: OVER}]}>
            <PillRail>
              <CityChip city={city} onPress={picker.open} />
              {categories.map(one => (
                <CategoryPill
                  key={one.id}
                  category={one}
                  isSelected={one.slug === category}
                  onPress={slug => setCategory(now => (now === slug ? undefined : slug))}
                />
              ))}
            </PillRail>
            {isFront && !isWaiting && (
              <Front city={city} services={services} isLoading={bookable.isLoading} />
            )}
          </View>
        }
        ListEmptyComponent={
          <View style={{marginHorizontal: OVER}}>
            {error && !isWaiting ? (
              <PageError message={cleanError(error)} onRetry={() => void pages.refetch()} />
            ) : isFetching || isWaiting ? (
              <ShopMarketplaceSkeleton />
            ) : (
              <Empty
                icon={isSearch ? Glass : Bag}
                sentence={nothing}
                action={
                  city ? {label: t`Look in all cities`, onPress: () => setCity(null)} : undefined
                }
                page
              />
            )}
          </View>
        }
        ListFooterComponent={
          entries.length > 0 ? (
            <View style={{marginHorizontal: OVER}}>
              {retry && <Missing onRetry={retry} />}
              {hasNextPage && <NextPage query={pages} />}
            </View>
          ) : null
        }
        onEndReachedThreshold={2}
        onEndReached={() => {
          if (hasNextPage && !isFetching && !error) void fetchNextPage()
        }}
        refreshing={isRefreshing}
        onRefresh={refresh}
      />
      {!embedded && <CartFab />}
      <CityPickerDialog control={picker} city={city} onChoose={setCity} />
    </View>
  )
}
