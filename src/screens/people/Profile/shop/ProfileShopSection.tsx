import {useLingui} from '@lingui/react/macro'
import {type Ref, useState} from 'react'
import {View} from 'react-native'
import {Columns, useMeasures} from '@/components/feeds/masonry/Columns'
import {dealTiles} from '@/components/feeds/masonry/layout'
import {MasonryGridSkeleton} from '@/components/feeds/masonry/MasonryGridSkeleton'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Error as LoadError} from '@/components/List/Error'
import {List} from '@/components/List/List'
import {NextPage} from '@/components/List/NextPage'
import {Empty} from '@/components/notes/Empty'
import {BUTTON_ROOM} from '@/components/Pager/AboveTabs'
import type {PageProps} from '@/components/Pager/PagerItem'
import {type PageHandle, usePageTop} from '@/components/Pager/usePageTop'
import {MarketCard} from '@/components/shop/market/MarketCard'
import {
  marketCardHeight,
  type SettledThing,
  useSettledThings,
} from '@/components/shop/market/shapes'
import {useOpenThing} from '@/components/shop/market/useOpenThing'
import {cleanError} from '@/lib/errors/texts'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useProfileShopThings} from '@/state/shop/useProfileShopThings'
import {ServiceMark} from './ServiceMark'

interface Props extends PageProps {
  ref?: Ref<PageHandle>
  did: string
  /** Before that, its things are only asked for and measured. */
  isNear: boolean
}

interface Row {
  key: string
}

const ROWS: Row[] = [{key: 'shop'}]

/** What an account sells and offers, as a page of its profile. */
export function ProfileShopSection({
  ref,
  did,
  isNear,
  headerHeight,
  minHeight,
  isFocused,
  scrollElRef,
}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const bottom = useBottomBarOffset(BUTTON_ROOM)
  const isOwn = useSession().currentAccount?.did === did
  const [isRefreshing, setRefreshing] = useState(false)
  const {things, query, isLoading, refetch} = useProfileShopThings(did)
  const settled = useSettledThings(things, isNear)
  const {error, isFetching, hasNextPage, fetchNextPage} = query
  usePageTop({ref, headerHeight, isFocused, scrollElRef, reload: refetch})
  if (!isNear) return null

  const grid = () => {
    if (settled.length) return <Grid things={settled} />
    if (things.length || isLoading || (isFetching && !error)) return <MasonryGridSkeleton />
    if (error) return <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
    return (
      <Empty
        icon={Bag}
        sentence={
          isOwn ? t`What you sell will appear here.` : t`Nothing is on sale here right now.`
        }
        action={
          isOwn
            ? {
                label: t`Add a product`,
                primary: true,
                onPress: () => navigation.push('EditProduct', {productId: 'new'}),
              }
            : undefined
        }
        page
      />
    )
  }
  return (
    <List
      isWide
      ref={scrollElRef}
      testID="profileShop"
      data={ROWS}
      keyExtractor={({key}) => key}
      renderItem={() => <View>{grid()}</View>}
      headerOffset={headerHeight}
      contentContainerStyle={{minHeight, paddingBottom: bottom}}
      nestedScrollEnabled
      ListFooterComponent={settled.length > 0 && hasNextPage ? <NextPage query={query} /> : null}
      onEndReachedThreshold={2}
      onEndReached={() => {
        if (hasNextPage && !isFetching && !error) void fetchNextPage()
      }}
      refreshing={isRefreshing}
      onRefresh={async () => {
        setRefreshing(true)
        await refetch()
        setRefreshing(false)
      }}
    />
  )
}

function Grid({things}: {things: readonly SettledThing[]}) {
  const {columns, width, ...scales} = useMeasures()
  const {openCard} = useOpenThing('profile', things)
  const heightOf = (thing: SettledThing) =>
    marketCardHeight(thing, width, thing.aspect, {note: thing.note, ...scales})
  return (
    <Columns
      columns={dealTiles(things, columns, heightOf)}
      width={width}
      render={thing => (
        <View key={thing.key}>
          {thing.kind === 'service' || thing.kind === 'stay' ? (
            <>
              {/* The mark stands where the ribbon would. */}
              <MarketCard thing={{...thing, ribbon: null}} width={width} onPress={openCard} />
              <ServiceMark />
            </>
          ) : (
            <MarketCard thing={thing} width={width} onPress={openCard} />
          )}
        </View>
      )}
    />
  )
}
