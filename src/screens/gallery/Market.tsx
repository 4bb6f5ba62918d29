/*
 * Shows the parts of the market together, fed with real products from the street and with made-up
 * sellers, kitchens and services. The products are filtered once at the top and handed down to the
 * two large sections, which wait until there are enough of them. The cards of the street are
 * shaped from these products so that each kind and state is seen. Most handlers do nothing;
 * pressing a card is what opens the peek.
 */
import {useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {Columns} from '@/components/feeds/masonry/Columns'
import {dealTiles} from '@/components/feeds/masonry/layout'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {AsymmetricEditorialGrid} from '@/components/shop/commerce-tiles/AsymmetricEditorialGrid'
import {BookablesRow} from '@/components/shop/commerce-tiles/BookablesRow'
import {CommerceMasonryGrid} from '@/components/shop/commerce-tiles/CommerceMasonryGrid'
import {deterministicCommerceAspectRatio} from '@/components/shop/commerce-tiles/measures'
import {MenuGroup, MenuRow, SectionHeader} from '@/components/shop/commerce-tiles/menu'
import {ShelfCard} from '@/components/shop/commerce-tiles/ShelfCard'
import {
  StallsRow,
  StallsRowError,
  StallsRowSkeleton,
} from '@/components/shop/commerce-tiles/StallsRow'
import {StatusBadge} from '@/components/shop/commerce-tiles/StatusBadge'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {Lanes} from '@/components/shop/market/Lanes'
import {MarketCard} from '@/components/shop/market/MarketCard'
import {GAP} from '@/components/shop/market/metrics'
import {Peek} from '@/components/shop/market/Peek'
import type {SettledThing} from '@/components/shop/market/shapes'
import {Tag} from '@/components/shop/market/Tag'
import {YourThings} from '@/components/shop/market/YourThings'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {coerceStore} from '@/lib/food/api/records'
import {LANES, type Lane} from '@/lib/shop/market/lanes'
import type {ServiceRecord} from '@/lib/shop/market/records'
import {
  type MarketThing,
  thingOfKitchen,
  thingOfProduct,
  thingOfService,
} from '@/lib/shop/market/things'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useStreet} from '@/state/shop/market/street'
import {Line, useSay} from './pieces'

const SELLER = {sellerDid: '', sellerDisplayName: 'Dar Naji'}
const nothing = () => {}

/**
 * A service that differs only in id, title and picture. Without a picture the list is empty, not a
 * list holding undefined.
 */
const serviceOf = (id: string, title: string, image?: string): ServiceRecord => ({
  ...SELLER,
  id,
  title,
  images: image ? [image] : [],
  price: 250,
  currency: 'MAD',
  durationMinutes: 45,
})
/**
 * Goes through the same conversion as a raw kitchen record, hence the field names with
 * underscores.
 */
const kitchenOf = (name: string, logo?: string) =>
  coerceStore({handle: name, name, logo, distance_km: 1.24, eta_minutes: 35})

/** One of each kind that the street can have. */
function thingsOf(products: CommerceProduct[], say: <T>(en: T, ar: T) => T) {
  const none = new Map()
  // Needs four products, and the second and third must have a picture; the caller's filter and
  // count see to both.
  const [first, second, third, fourth] = products
  // The first product gets an old price a quarter above its own, so 80 is shown against 100. The
  // fourth is sold out, one service has no picture, and the last kitchen takes no orders.
  const made = [
    thingOfProduct({...first, compareAtPrice: first.price * 1.25, stock: 9}, none),
    thingOfKitchen(kitchenOf(say('Dar Naji, seafood', 'دار ناجي للسمك'), second.images[0])),
    thingOfService(serviceOf('s', say('Haircut', 'قص الشعر'), third.images[0]), none, false),
    thingOfService(serviceOf('y', say('Room with a lemon tree', 'غرفة بشجرة ليمون')), none, true),
    thingOfProduct({...fourth, status: 'sold_out'}, none),
    thingOfKitchen({...kitchenOf(say('Closed kitchen', 'مطبخ مغلق')), accepting_orders: false}),
  ]
  // A thing that couldn't be made is dropped. The place in the list is added to the key, so two
  // things with the same key stay apart: the fifth one ends in -4.
  return made.flatMap((thing, at): SettledThing[] =>
    thing ? [{...thing, key: `${thing.key}-${at}`, note: null, aspect: 1}] : [],
  )
}

/** What the market is built of. */
export function Market() {
  const {things} = useStreet(12)
  // Keeps products alone, and of those only the ones with a picture, as the sections below read
  // the first picture without checking.
  const products = things
    .flatMap(thing => (thing.kind === 'product' ? [thing.product] : []))
    .filter(({images}) => images.length)
  // The margin cancels the screen's own, so that rows can run to the edges; the lines of tags and
  // badges add it back. Five products or more are needed for the two large sections, while the
  // words wait only for the street to bring something.
  return (
    <View style={[a.gap_2xl, {marginHorizontal: -a.px_lg.paddingLeft}]}>
      {products.length > 4 && <Street products={products} />}
      {products.length > 4 && <Shelves products={products} />}
      {things.length > 0 && <Words />}
    </View>
  )
}

function Street({products}: {products: CommerceProduct[]}) {
  const say = useSay()
  const window = useWindowDimensions()
  const [lane, setLane] = useState<Lane>('all')
  // The thing whose card was pressed; undefined closes the peek.
  const [peeked, setPeeked] = useState<MarketThing>()
  const things = thingsOf(products, say)
  // Two columns share the window after three gaps, one at each side and one between. With a gap of
  // 10, a window of 390 would give (390 - 30) / 2 = 180.
  const width = (window.width - 3 * GAP) / 2
  const own = [
    {tone: 'moving', title: say('Food from Dar Naji', 'طعام من دار ناجي')},
    {tone: 'cash', title: say('From Atelier Sebti', 'من ورشة السبتي')},
    {tone: 'soon', title: say('Haircut', 'قص الشعر')},
  ] as const
  // The tiles are dealt into two columns as if all were equally high, which fits the aspect of 1
  // that each thing was given.
  return (
    <>
      <YourThings
        items={own.map(({tone, title}) => ({
          key: tone,
          tone,
          title,
          onPress: nothing,
          line: say('On its way to you', 'في الطريق إليك'),
        }))}
      />
      <Lanes lanes={LANES} active={lane} onChange={setLane} />
      <Columns
        columns={dealTiles(things, 2, () => 1)}
        width={width}
        render={thing => (
          <MarketCard
            key={thing.key}
            thing={thing}
            width={width}
            onPress={() => setPeeked(thing)}
          />
        )}
      />
      <Line style={a.px_lg}>
        {things.map(({key, tag}) => (
          <Tag key={key} isLarge tag={tag} />
        ))}
      </Line>
      <Peek
        thing={peeked}
        onClose={() => setPeeked(undefined)}
        onOpen={nothing}
        onOpenSeller={nothing}
      />
    </>
  )
}

function Shelves({products}: {products: CommerceProduct[]}) {
  const say = useSay()
  // Borrows ids and pictures from the first four products, so the services have different ids
  // though they share one title.
  const services = products
    .slice(0, 4)
    .map(({id, images}) => serviceOf(id, say('Pottery lesson', 'درس في الفخار'), images[0]))
  // The stalls are shown loaded, loading and failed one under the other, and a shelf card both
  // with and without a picture.
  return (
    <>
      <AsymmetricEditorialGrid products={products.slice(0, 6)} onPress={nothing} />
      <StallsRow />
      <StallsRowSkeleton />
      <StallsRowError busy={false} onRetry={nothing} />
      <BookablesRow services={services} onPressService={nothing} />
      <View style={[a.flex_row, {gap: 4, paddingHorizontal: 4}]}>
        <ShelfCard
          imageUri={products[0].images[0]}
          onPress={nothing}
          info={<Text>{products[0].title}</Text>}
        />
        <ShelfCard onPress={nothing} />
      </View>
      <CommerceMasonryGrid
        items={products.slice(0, 4)}
        getKey={keyOf}
        getAspectRatio={shapeOf}
        renderTile={({images, title}, _, aspectRatio) => (
          <View style={a.gap_xs}>
            <TilePicture uri={images[0]} style={[a.rounded_lg, {aspectRatio}]} />
            <Text numberOfLines={1}>{title}</Text>
          </View>
        )}
      />
    </>
  )
}

const keyOf = ({id}: CommerceProduct) => id
/**
 * The shape depends on the id alone, so a product keeps it wherever it stands in the grid.
 */
const shapeOf = ({id}: CommerceProduct) => deterministicCommerceAspectRatio(id)

function Words() {
  const say = useSay()
  const statuses = ['pending', 'shipped', 'completed', 'cancelled', 'refunded', 'lost']
  return (
    <>
      <Line style={a.px_lg}>
        {statuses.map(status => (
          <StatusBadge key={status} status={status} />
        ))}
        <StatusBadge size="md" status="shipped" label={say('On its way', 'في الطريق')} />
      </Line>
      <View>
        <SectionHeader
          label={say('Orders', 'الطلبات')}
          action={say('See all', 'عرض الكل')}
          onAction={nothing}
        />
        <MenuGroup>
          <MenuRow icon={Bag} title={say('Your purchases', 'مشترياتك')} chevron onPress={nothing} />
        </MenuGroup>
      </View>
    </>
  )
}
