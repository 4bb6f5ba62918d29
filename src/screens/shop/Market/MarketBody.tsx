import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useQueryClient} from '@tanstack/react-query'
import {type ComponentProps, type ReactNode, useRef, useState} from 'react'
import {View} from 'react-native'
import {type DerivedValue, useDerivedValue} from 'react-native-reanimated'
import {createStore} from '@/base/store'
import {useStable} from '@/base/useStable'
import {columnsFor} from '@/components/feeds/masonry/layout'
import {MasonryList, useTileWidth} from '@/components/feeds/masonry/MasonryList'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Error as PageError} from '@/components/List/Error'
import type {ListRef} from '@/components/List/List'
import {NextPage} from '@/components/List/NextPage'
import {Empty} from '@/components/notes/Empty'
import {Lanes} from '@/components/shop/market/Lanes'
import {MarketCard} from '@/components/shop/market/MarketCard'
import {GAP, GUTTER} from '@/components/shop/market/metrics'
import {Peek} from '@/components/shop/market/Peek'
import type {SettledThing} from '@/components/shop/market/shapes'
import {useOpenThing} from '@/components/shop/market/useOpenThing'
import {YourThings} from '@/components/shop/market/YourThings'
import {atoms as a} from '@/components/theme'
import {useInTime} from '@/lib/async/slow-values'
import {cleanError} from '@/lib/errors/texts'
import {type Lane, laneOrder, lanesWith} from '@/lib/shop/market/lanes'
import type {MarketThing} from '@/lib/shop/market/things'
import {openEatKitchen} from '@/state/food/food-page'
import {FOOD_QUERY_KEYS} from '@/state/food/queries/keys'
import {truncateAndInvalidate} from '@/state/queries/truncate'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {CART_STRIP_HEIGHT} from '@/state/shell/bar-metrics/shell-layout'
import {useSpineToTop} from '@/state/shell/spine/useSpineToTop'
import {STREET_KEY, useInStreetSight} from '@/state/shop/market/sight'
import {STREET_SERVICES, type StreetState, useStreet} from '@/state/shop/market/street'
import {RQKEY_ROOT as STALLS} from '@/state/shop/queries/stalls'
import {GridSkeleton} from './GridSkeleton'
import {StickyLanes} from './StickyLanes'
import {StreetNews} from './StreetNews'
import {useCards} from './useCards'
import {useYourThings, useYourThingsPending} from './useYourThings'

interface Props {
  /** What stands first, and scrolls with the page. */
  head: ReactNode
  /** How much of the list's top is covered. */
  headerOffset?: number
  /** Where the lanes stop as the page is scrolled, in points from its top. */
  lanesTop?: DerivedValue<number>
  isActive: boolean
}

/** Where the reader was last, for as long as the app runs. */
const chosenLane = createStore<Lane>('all')
/** So far beyond the screen cards are drawn: a hasty thumb finds no holes. */
const REACH = 500
const NONE_YET: SettledThing[] = []
const NO_NEWS_YET: Omit<StreetState, 'query'> = {
  stalls: [],
  kitchens: [],
  things: [],
  spot: null,
  isPending: true,
}
/** So long the cards wait for what stands above them: it would push them down. */
const HEAD_MS = 1500

const hourNow = () => new Date().getHours()

/** Once they stand, a lane that comes late goes to their end: somebody may be about to press one. */
function useLanes(offered: Lane[], areStanding: boolean) {
  const [shown, setShown] = useState<Lane[]>([])
  const order = [...shown, ...offered.filter(lane => !shown.includes(lane))]
  if (areStanding && order.length > shown.length) setShown(order)
  return {
    lanes: order.filter(lane => offered.includes(lane)),
    forgetLanes: () => setShown([]),
  }
}

/** By itself, so that the cards are not drawn for it. */
const OwnThings = () => <YourThings items={useYourThings()} />

function StreetCard(props: ComponentProps<typeof MarketCard>) {
  const {thing} = props
  useInStreetSight(thing.kind === 'product' ? thing.product.id : undefined)
  return <MarketCard {...props} />
}

/** The street: what the user waits for, the news, and everything that is offered. */
export function MarketBody({head, headerOffset = 0, lanesTop, isActive}: Props) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const queryClient = useQueryClient()
  const bottom = useBottomBarOffset(24 + CART_STRIP_HEIGHT)
  const [hour, setHour] = useState(hourNow)
  const [isRefreshing, setRefreshing] = useState(false)
  const [peeked, setPeeked] = useState<MarketThing>()

  const street = useStreet(hour)
  const isOwnPending = useYourThingsPending()
  const isHeadDue = useInTime(!isOwnPending && !street.isPending, HEAD_MS) !== undefined
  /** Known once the cards stand: the user's own things came after them, and would push them down. */
  const [isOwnLate, setOwnLate] = useState<boolean>()
  const isHeadWhole = isOwnLate !== undefined
  if (!isHeadWhole && isHeadDue) setOwnLate(isOwnPending)
  if (isOwnLate && !isOwnPending && !isActive) setOwnLate(false)
  // What stands there is not drawn for each answer before any card may show.
  const news = isHeadWhole ? street : NO_NEWS_YET
  const {lanes, forgetLanes} = useLanes(lanesWith(street.things, laneOrder(hour)), isHeadWhole)
  const chosen = chosenLane.useValue()
  const lane = lanes.includes(chosen) ? chosen : 'all'
  const {cards, isWaiting, readOn} = useCards(street, lane, isHeadWhole)
  const {error} = street.query
  const {openCard, openPage} = useOpenThing('souq', cards, thing =>
    thing.kind === 'kitchen' ? openEatKitchen(thing.kitchen, street.spot) : setPeeked(thing),
  )

  const list = useRef<ListRef<SettledThing>>(null)
  const [lanesAt, setLanesAt] = useState(0)
  const none = useDerivedValue(() => 0)
  const stop = lanesTop ?? none
  const scrollTo = (offset: number, animated: boolean) =>
    list.current?.scrollToOffset({offset, animated})
  useSpineToTop(isActive, () => scrollTo(-headerOffset, true))

  // Both stay the same: the list would be drawn anew with what stands in it.
  const retry = useStable(() => void street.query.refetch())
  const openLane = useStable((next: Lane) => {
    chosenLane.set(next)
    // Another lane begins at its first thing.
    const atLanes = lanesAt - stop.get()
    if ((list.current?.getAbsoluteLastScrollOffset() ?? 0) > atLanes) scrollTo(atLanes, false)
  })
  const chips = <Lanes lanes={lanes} active={lane} onChange={openLane} />
  const refresh = async () => {
    setRefreshing(true)
    setHour(hourNow())
    forgetLanes()
    void queryClient.invalidateQueries({queryKey: [STALLS]})
    void queryClient.invalidateQueries({queryKey: [FOOD_QUERY_KEYS.near]})
    await Promise.all(
      [STREET_KEY, STREET_SERVICES].map(key => truncateAndInvalidate(queryClient, key)),
    )
    setOwnLate(isLate => isLate && false)
    setRefreshing(false)
  }

  const columns = columnsFor(useTileWidth({columns: 1, gap: 0, margin: 0}))
  const width = useTileWidth({columns, gap: GAP, margin: GUTTER})
  const edge = GUTTER - GAP / 2
  return (
    <View style={a.flex_1}>
      <StickyLanes at={lanesAt} top={stop} lanes={isHeadWhole && chips}>
        <MasonryList
          testID="marketGrid"
          ref={list}
          data={isHeadWhole ? cards : NONE_YET}
          keyExtractor={({key}) => key}
          columns={columns}
          gap={GAP}
          renderTile={thing => (
            <StreetCard thing={thing} width={width} onPress={openCard} onLongPress={setPeeked} />
          )}
          headerOffset={headerOffset}
          contentContainerStyle={{paddingHorizontal: edge, paddingBottom: bottom}}
          ListHeaderComponent={
            <View style={[a.gap_md, {marginHorizontal: -edge, paddingBottom: GAP}]}>
              {head}
              {!isOwnLate && <OwnThings />}
              <StreetNews
                stalls={news.stalls}
                kitchens={news.kitchens}
                things={news.things}
                spot={news.spot}
                isPending={news.isPending}
                onRetry={news.things.length ? news.retry : undefined}
                open={setPeeked}
              />
              {isHeadWhole && lanes.length > 1 && (
                <View onLayout={({nativeEvent}) => setLanesAt(headerOffset + nativeEvent.layout.y)}>
                  {chips}
                </View>
              )}
            </View>
          }
          ListEmptyComponent={
            <View style={{marginHorizontal: -edge}}>
              {isWaiting ? (
                <GridSkeleton columns={columns} width={width} />
              ) : error ? (
                <PageError message={cleanError(error)} onRetry={retry} />
              ) : (
                <Empty icon={Bag} sentence={t`Nothing is on sale yet. Come back soon.`} page />
              )}
            </View>
          }
          ListFooterComponent={
            isHeadWhole && cards.length > 0 ? <NextPage query={street.query} /> : null
          }
          drawDistance={REACH}
          onEndReachedThreshold={3}
          onEndReached={readOn}
          refreshing={isRefreshing}
          onRefresh={refresh}
        />
      </StickyLanes>
      <Peek
        thing={peeked}
        onClose={() => setPeeked(undefined)}
        onOpen={thing => {
          setPeeked(undefined)
          if (thing.kind === 'kitchen') openEatKitchen(thing.kitchen, street.spot)
          else openPage(thing)
        }}
        onOpenSeller={sellerDid => {
          setPeeked(undefined)
          navigation.navigate('Store', {sellerDid})
        }}
      />
    </View>
  )
}
