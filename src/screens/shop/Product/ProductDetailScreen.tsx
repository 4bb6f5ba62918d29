import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useRef, useState} from 'react'
import {type HostInstance, useWindowDimensions, View} from 'react-native'
import {useSharedValue} from 'react-native-reanimated'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import * as Layout from '@/components/Layout'
import {ProductDetailSkeleton} from '@/components/shop/commerce-placeholders/Skeletons'
import {NotShown} from '@/components/trade/NotShown'
import {VIDEO_POST_CARD} from '@/components/videos/video-card/measures'
import {knownAspect} from '@/lib/media/aspects'
import {THING_HEAD, thingHeroRect, thingKey} from '@/lib/shop/market/thing-key'
import {useShutOut} from '@/state/people/useShutOut'
import {usePhotoArrival} from '@/state/posts/handoffs/photo-arrival'
import {photoFlightPageReady, type ViewHandle} from '@/state/posts/handoffs/photo-flight'
import {usePhotoOpen} from '@/state/posts/handoffs/photo-open'
import {useBackButton} from '@/state/shell/layers'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useRefreshOnFocus} from '@/state/shell/navigation/useRefreshOnFocus'
import type {RouteParams} from '@/state/shell/routes/table'
import {useProductQuery} from '@/state/shop/queries/products'
import {Head, HeadOver} from './heads'
import {MediaPager} from './MediaPager'
import {ProductBody} from './ProductBody'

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

function Page({params}: {params: RouteParams['ProductDetail']}) {
  const {t} = useLingui()
  const {productId, fromGrid: isCompact = false} = params
  const {data, error: failure, refetch} = useProductQuery(productId)
  // Whoever has asked the seller for another price comes back to it.
  useRefreshOnFocus(refetch)
  const shutOut = useShutOut(data?.sellerDid)
  const product = shutOut ? undefined : data
  const error = shutOut ?? failure
  const {width} = useWindowDimensions()
  const goBack = useGoBack()
  const photo = usePhotoOpen(isCompact ? thingKey('product', productId) : null)
  const {landing, leave} = usePhotoArrival({
    photo,
    top: 0,
    width,
    onLeft: goBack,
    radius: {from: 0, to: VIDEO_POST_CARD.cardRadius},
  })
  useBackButton(leave, useIsFocused() && photo !== null)

  const [aspect] = useState(() => photo?.aspect ?? knownAspect(product?.images[0]) ?? 1)
  const first = useRef<HostInstance>(null)
  const isFailed = !product && !!error
  useEffect(() => {
    landing.report(first as ViewHandle)
    if (isFailed) photoFlightPageReady()
  }, [landing, isFailed])
  const media = product?.images ?? (photo ? [photo.thumbUri] : undefined)
  const height = isCompact ? thingHeroRect(width, aspect).height : width
  const scrolled = useSharedValue(0)
  const pictures = media && (
    <MediaPager
      media={media}
      title={product?.title ?? ''}
      width={width}
      height={height}
      firstRef={first}
      onShown={photoFlightPageReady}
    />
  )
  return (
    <>
      {!isCompact && <Head product={product} />}
      {product ? (
        <ProductBody product={product} params={params} pictures={pictures} scrolled={scrolled} />
      ) : isFailed ? (
        <View style={isCompact && {paddingTop: THING_HEAD}}>
          <NotShown
            error={error}
            gone={{
              icon: Bag,
              title: t`This product is no longer there`,
              message: t`Its shop may have sold or removed it.`,
            }}
            sentence={t`This product could not be loaded.`}
            onRetry={refetch}
          />
        </View>
      ) : (
        <ProductDetailSkeleton width={width}>{pictures}</ProductDetailSkeleton>
      )}
      {isCompact && (
        <HeadOver product={product} onBack={leave} scrolled={scrolled} pictureEnds={height} />
      )}
    </>
  )
}
