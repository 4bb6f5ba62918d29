import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect} from 'react'
import {View} from 'react-native'
import {type SharedValue, useAnimatedScrollHandler} from 'react-native-reanimated'
import {useDrawn} from '@/base/useDrawn'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {ReportSeller} from '@/components/moderation/report/ReportSeller'
import {QuantityStepper} from '@/components/orders/checkout/QuantityStepper'
import {Options} from '@/components/orders/checkout/variants/Options'
import {useWanted} from '@/components/orders/checkout/variants/useWanted'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useSession} from '@/state/session'
import type {RouteParams} from '@/state/shell/routes/table'
import {useProductVariantsQuery, useTrackProductViewMutation} from '@/state/shop/queries/products'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {BuyFoot} from './BuyFoot'
import {Details} from './Details'
import {ProductBuyBox} from './ProductBuyBox'
import {Reviews} from './Reviews'
import {Seller} from './Seller'

interface Props {
  product: CommerceProduct
  params: RouteParams['ProductDetail']
  pictures: ReactNode
  /** Follows the page on the UI thread. */
  scrolled: SharedValue<number>
}

const NO_VARIANTS: never[] = []

/** Everything about a product below its pictures, and the buttons under the page. */
export function ProductBody({product, params, pictures, scrolled}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const {danger} = useStatusColors()
  const {id, title, description, currency, compareAtPrice, sellerDid} = product
  const {data: variants, isError, refetch} = useProductVariantsQuery(id)
  const {data: store} = useStoreProfileQuery(sellerDid)
  const wanted = useWanted(product, variants ?? NO_VARIANTS)
  // Nothing can be bought before it is known what there is to choose.
  const isWaiting = product.variantCount !== 0 && !variants
  const {price, quantity, most, setQuantity, stock, isGone} = wanted
  // What the product has cost before says nothing of a size with a price of its own.
  const isListPrice = typeof wanted.variant?.price !== 'number'
  const former =
    isListPrice && compareAtPrice && compareAtPrice > price
      ? writePrice(compareAtPrice, currency)
      : undefined
  const isOwn = useSession().currentAccount?.did === sellerDid
  useCountView(id, isOwn)
  // What lies below the screen's edge doesn't hold up the rest.
  const isDrawn = useDrawn()
  const onScroll = useAnimatedScrollHandler(({contentOffset}) => scrolled.set(contentOffset.y))
  return (
    <>
      <Layout.Content
        onScroll={onScroll}
        style={a.flex_1}
        contentContainerStyle={{paddingBottom: 32}}
      >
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
              <Text
                testID="productPrice"
                accessibilityLiveRegion="polite"
                style={[a.text_xl, a.font_semi_bold, a.tabular]}
              >
                {writePrice(price, currency)}
              </Text>
              {former && (
                <Text
                  accessibilityLabel={t`instead of ${former}`}
                  style={[
                    a.text_md,
                    a.tabular,
                    atoms.text_contrast_medium,
                    {textDecorationLine: 'line-through'},
                  ]}
                >
                  {former}
                </Text>
              )}
              {isGone && (
                <Text style={[a.text_md, a.font_semi_bold, {color: danger}]}>{t`Sold out`}</Text>
              )}
            </View>
          </View>
          {params.fromGrid && <ProductBuyBox product={product} store={store} stock={stock} />}
          <Options wanted={wanted} />
          {isWaiting && isError && (
            <View style={{marginHorizontal: -a.px_lg.paddingLeft}}>
              <LoadError
                variant="row"
                sentence={t`The choices could not be loaded.`}
                onRetry={() => void refetch()}
              />
            </View>
          )}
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
              <Details product={product} store={store} stock={stock} isRest={params.fromGrid} />
              <Seller product={product} store={store} />
              <Reviews productId={id} />
              <ReportSeller did={sellerDid} />
            </>
          )}
        </View>
      </Layout.Content>
      <BuyFoot
        product={product}
        store={store}
        wanted={wanted}
        params={params}
        isWaiting={isWaiting}
      />
    </>
  )
}

/** Once for each opening, and not when the seller looks. */
function useCountView(productId: string, isOwn: boolean) {
  const {hasSession} = useSession()
  const {mutate: track} = useTrackProductViewMutation()
  const counts = hasSession && !isOwn
  useEffect(() => {
    if (counts) track(productId)
  }, [counts, productId, track])
}
