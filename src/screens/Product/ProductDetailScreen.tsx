/*
 * Shows one product from loading to buying. Page fetches it and builds the picture pager, then
 * hands that same element to the skeleton while loading and to Product afterwards. When a card
 * opened the page, Page also lands the photo that flew in and sends the way back through its
 * leave. Product keeps the reader's choice in one object from useWanted, from which the price, the
 * options and the buying buttons all draw. The foot depends on whether the reader is the seller.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {type ReactNode, useEffect, useRef, useState} from 'react'
import {type HostInstance, StyleSheet, useWindowDimensions, View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ExpressCheckoutSheet} from '@/components/checkout/ExpressCheckoutSheet'
import {Foot} from '@/components/checkout/Foot'
import {QuantityStepper} from '@/components/checkout/QuantityStepper'
import {GlassCircle} from '@/components/glass/buttons'
import {DoorMark} from '@/components/glass/DoorMark'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Share} from '@/components/icons/ArrowOutOfBox'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useDrawn} from '@/components/useDrawn'
import type {CommerceProduct} from '@/lib/api/mirvak/commerce/types'
import {formatPrice} from '@/lib/currency/currency'
import {cleanError} from '@/lib/errors/texts'
import {shareProduct} from '@/lib/links/share'
import {listingLinkUrl} from '@/lib/links/store'
import {THING_HEAD, thingHeroRect, thingKey} from '@/lib/market/thing-key'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {knownAspect} from '@/state/handoffs/aspects'
import {usePhotoArrival} from '@/state/handoffs/photo-arrival'
import {photoFlightPageReady, type ViewHandle} from '@/state/handoffs/photo-flight'
import {takePhotoOpen} from '@/state/handoffs/photo-open'
import {
  useProductQuery,
  useProductVariantsQuery,
  useTrackProductViewMutation,
} from '@/state/queries/commerce/products'
import {useStoreProfileQuery} from '@/state/queries/commerce/store'
import {useSession} from '@/state/session'
import {useBackButton} from '@/state/shell/layers'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenProps} from '@/state/shell/navigation/params'
import type {RouteParams} from '@/state/shell/routes/table'
import {Details} from './Details'
import {MediaPager} from './MediaPager'
import {Options} from './Options'
import {ProductBuyBox} from './ProductBuyBox'
import {Reviews} from './Reviews'
import {Seller} from './Seller'
import {useBuying} from './useBuying'
import {useWanted} from './useWanted'

/**
 * The page of one product. A card of the market opens it `fromGrid`: then its picture has flown to the very
 * top, in its own shape, and the head lies over it.
 */
export function ProductDetailScreen({route: {params}}: ScreenProps<'ProductDetail'>) {
  useMinimalShell()
  return (
    <Layout.Screen testID="productDetailScreen" noInsetTop={params.fromGrid}>
      <Page key={params.productId} params={params} />
    </Layout.Screen>
  )
}

/**
 * Mounted under the product's id as key, so another product starts with fresh state. The values
 * below that are fixed at mounting rely on this.
 */
function Page({params}: {params: RouteParams['ProductDetail']}) {
  const {productId, fromGrid: isCompact = false} = params
  const {data: product, error, refetch} = useProductQuery(productId)
  const {width} = useWindowDimensions()
  const goBack = useGoBack()
  // Taken in a state initializer, so later renders keep the same photo. It is null when no card
  // opened the page, and may be null even when one did.
  const [photo] = useState(() => (isCompact ? takePhotoOpen(thingKey('product', productId)) : null))
  const {landing, leave} = usePhotoArrival({photo, top: 0, width, onLeft: goBack})
  // With a photo, the phone's back button leaves the way the head's button does, through leave and
  // then goBack. Without one, or while another screen is in front, this handler stays off.
  useBackButton(leave, useIsFocused() && photo !== null)

  // Fixed at mounting: the photo's own shape first, then a known one for the first picture, then a
  // square. Were it worked out again when the product arrives, the hero's height could change
  // under the reader.
  const [aspect] = useState(() => photo?.aspect ?? knownAspect(product?.images[0]) ?? 1)
  const first = useRef<HostInstance>(null)
  // An error counts only while there is no product. A failed refetch leaves the page that is
  // already there.
  const isFailed = !product && !!error
  // The flight waits for a sign from this page. Normally the pager gives it through onShown, but
  // the failed page draws no pager, so the sign is given here instead.
  useEffect(() => {
    landing.report(first as ViewHandle)
    if (isFailed) photoFlightPageReady()
  }, [landing, isFailed])
  // Until the product comes, the card's thumbnail stands in as the only picture. With neither,
  // pictures stays undefined and the skeleton draws its own block.
  const media = product?.images ?? (photo ? [photo.thumbUri] : undefined)
  const pictures = media && (
    <MediaPager
      media={media}
      title={product?.title ?? ''}
      width={width}
      height={isCompact ? thingHeroRect(width, aspect).height : width}
      firstRef={first}
      onShown={photoFlightPageReady}
    />
  )
  // The two heads exclude each other. The plain one takes its place above the content; the other
  // comes last and lies over the picture, which is why the error is pushed down by THING_HEAD.
  return (
    <>
      {!isCompact && <Head product={product} />}
      {product ? (
        <Product product={product} params={params} pictures={pictures} />
      ) : isFailed ? (
        <View style={isCompact && {paddingTop: THING_HEAD}}>
          <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
        </View>
      ) : (
        <Skeleton width={width}>{pictures}</Skeleton>
      )}
      {isCompact && <HeadOver product={product} onBack={leave} />}
    </>
  )
}

interface ProductProps {
  product: CommerceProduct
  params: RouteParams['ProductDetail']
  pictures: ReactNode
}

/**
 * One shared empty list. A new one at each render would look like a change to any hook that
 * compares the variants.
 */
const NO_VARIANTS: never[] = []

function Product({product, params, pictures}: ProductProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const {id, title, description, currency, compareAtPrice, sellerDid} = product
  const {data: variants = NO_VARIANTS} = useProductVariantsQuery(id)
  const {data: store} = useStoreProfileQuery(sellerDid)
  // The only holder of the choice: Options changes it, and the price above and the buttons in the
  // foot read it from here.
  const wanted = useWanted(product, variants)
  // The price is that of the choice, and the struck-through one shows only when it is higher: 100
  // against 80 shows, 80 against 80 doesn't, nor does zero or none. The stepper needs most above
  // 1, a reader who isn't the seller and a page not opened from a card; a page from a card has
  // ProductBuyBox instead.
  const {price, quantity, most, setQuantity, stock} = wanted
  // Signed out, there is no did to compare, so the page is that of a buyer.
  const isOwn = useSession().currentAccount?.did === sellerDid
  useCountView(id, isOwn)
  // What lies below the screen's edge doesn't hold up the rest.
  const isDrawn = useDrawn()
  return (
    <>
      <Layout.Content style={a.flex_1} contentContainerStyle={{paddingBottom: 32}}>
        {pictures}
        <View style={[a.px_lg, a.pt_lg, a.gap_2xl]}>
          <View style={a.gap_xs}>
            <Text
              emoji
              selectable
              accessibilityRole="header"
              style={[a.text_2xl, a.font_bold, a.leading_snug]}
            >
              {title}
            </Text>
            <View style={[row, a.align_baseline, a.gap_sm]}>
              <Text testID="productPrice" style={[a.text_xl, a.font_semi_bold, a.tabular]}>
                {formatPrice(price, currency)}
              </Text>
              {!!compareAtPrice && compareAtPrice > price && (
                <Text
                  style={[
                    a.text_md,
                    a.tabular,
                    atoms.text_contrast_medium,
                    {textDecorationLine: 'line-through'},
                  ]}
                >
                  {formatPrice(compareAtPrice, currency)}
                </Text>
              )}
            </View>
          </View>
          {params.fromGrid && <ProductBuyBox product={product} store={store} stock={stock} />}
          <Options wanted={wanted} />
          {!params.fromGrid && !isOwn && most > 1 && (
            <View style={[row, a.align_center, a.justify_between]}>
              <Text style={[a.text_sm, a.font_semi_bold]}>{t`Pieces`}</Text>
              <QuantityStepper value={quantity} most={most} onChange={setQuantity} />
            </View>
          )}
          {!!description?.trim() && (
            <Text emoji selectable style={[a.text_md, atoms.text_contrast_high]}>
              {description.trim()}
            </Text>
          )}
          {isDrawn && (
            <>
              <Details product={product} store={store} stock={stock} />
              <Seller product={product} store={store} />
              <Reviews productId={id} />
            </>
          )}
        </View>
      </Layout.Content>
      <Foot>
        {isOwn ? (
          <EditButton productId={id} />
        ) : (
          <BuyButtons product={product} store={store} wanted={wanted} params={params} />
        )}
      </Foot>
    </>
  )
}

/** Once for each opening, and not when the seller looks. */
function useCountView(productId: string, isOwn: boolean) {
  const {hasSession} = useSession()
  const {mutate: track} = useTrackProductViewMutation()
  // Product mounts only once the product is loaded, so a page that fails counts no view. Somebody
  // who is signed out isn't counted either.
  const counts = hasSession && !isOwn
  // Runs again only when one of these values changes, not with each choice of an option. Signing
  // in while the page is open turns counts true and sends the view then.
  useEffect(() => {
    if (counts) track(productId)
  }, [counts, productId, track])
}

/**
 * A component of its own, so the buying hook doesn't run for the seller.
 */
function BuyButtons(props: Parameters<typeof useBuying>[0]) {
  const {t} = useLingui()
  const {row} = useReading()
  // One busy flag locks both buttons, so adding and buying can't be started side by side.
  const {isBusy, buy, add, sheetControl} = useBuying(props)
  return (
    <View style={[row, a.gap_sm]}>
      <Button
        label={t`Add to the basket`}
        color="secondary"
        size="large"
        disabled={isBusy}
        onPress={add}
        style={a.flex_1}
      >
        <ButtonText>{t`Add`}</ButtonText>
      </Button>
      <Button
        label={t`Buy`}
        color="primary"
        size="large"
        disabled={isBusy}
        onPress={buy}
        style={a.flex_1}
      >
        <ButtonText>{t`Buy`}</ButtonText>
      </Button>
      <ExpressCheckoutSheet control={sheetControl} />
    </View>
  )
}

function EditButton({productId}: {productId: string}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <Button
      label={t`Edit`}
      color="secondary"
      size="large"
      onPress={() => navigation.navigate('EditProduct', {productId})}
    >
      <ButtonText>{t`Edit`}</ButtonText>
    </Button>
  )
}

/**
 * The address is built from the id of a loaded product. Both heads therefore leave out their share
 * button until there is one.
 */
const share = ({id, title, description}: CommerceProduct) =>
  shareProduct({title, description, url: listingLinkUrl({kind: 'product', id})})

/**
 * The title stays empty because the product's name stands in the page itself. The header is there
 * from the start, so the way back doesn't wait for the product.
 */
function Head({product}: {product: CommerceProduct | undefined}) {
  const {t} = useLingui()
  return (
    <Layout.ViewHeader
      title=""
      noBottomBorder
      renderButton={() =>
        product && (
          <Button
            label={t`Share`}
            size="small"
            variant="ghost"
            color="secondary"
            shape="round"
            onPress={() => void share(product)}
          >
            <ButtonIcon icon={Share} size="lg" />
          </Button>
        )
      }
    />
  )
}

/**
 * Both circles share this size; with only the back button there, it keeps its place at the start
 * of the row.
 */
const DOOR = 40

/**
 * The back button doesn't depend on the product: it works during loading and after a failure. Its
 * press must go through onBack, since a plain goBack would skip the photo's leaving.
 */
function HeadOver({product, onBack}: {product: CommerceProduct | undefined; onBack: () => void}) {
  const {t} = useLingui()
  // The screen has no inset of its own when a card opened it, so the head keeps clear of the
  // status bar by itself.
  const {top} = useSafeAreaInsets()
  const {row} = useReading()
  const {atoms} = useTheme()
  return (
    <View style={[styles.head, row, {top, height: THING_HEAD}]}>
      <GlassCircle size={DOOR} label={t`Go back`} onPress={onBack}>
        <DoorMark face="back" />
      </GlassCircle>
      {product && (
        <GlassCircle size={DOOR} label={t`Share`} onPress={() => void share(product)}>
          <Share size="md" fill={atoms.text.color} />
        </GlassCircle>
      )}
    </View>
  )
}

/** Has the measures of the page that comes. */
function Skeleton({width, children}: {width: number; children: ReactNode}) {
  // Children are the pager when there is a picture to show. Otherwise the block is as high as it
  // is wide, the same measure as the pager of a page not opened from a card, so the text below
  // doesn't jump when the product arrives.
  const {alignStart} = useReading()
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants">
      {children ?? <LoadingPlaceholder width={width} height={width} style={{borderRadius: 0}} />}
      <View style={[a.px_lg, a.pt_lg, a.gap_md, alignStart]}>
        <LoadingPlaceholder width="72%" height={24} />
        <LoadingPlaceholder width={96} height={20} />
        <LoadingPlaceholder width="100%" height={14} />
        <LoadingPlaceholder width="88%" height={14} />
      </View>
    </View>
  )
}

/**
 * The head spans the full width above the picture. With box-none only its buttons take touches,
 * and a swipe between them still reaches the pager.
 */
const styles = StyleSheet.create({
  head: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: 10,
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    pointerEvents: 'box-none',
  },
})
