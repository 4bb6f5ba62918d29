import {useLingui} from '@lingui/react/macro'
import {Suspense, useState} from 'react'
import {Pressable, View} from 'react-native'
import {createOnce} from '@/base/once'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {late} from '@/components/late'
import {BarInTime} from '@/components/posts/BarInTime'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {chosenPayment, isDigitalPurchaseBlocked, payWaysOf} from '@/lib/orders/payment'
import {isOutOfStock} from '@/lib/shop/stock'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useAddWithNotice} from '@/state/orders/checkout/useAddWithNotice'
import {useRequireAuth} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {useVariantCount} from '@/state/shop/useVariantCount'
import {BAR, PRESSED} from './look'

const CheckoutDialog = late(() => import('./CheckoutDialog'), 'CheckoutDialog')

interface Props {
  product: CommerceProduct
  loading: boolean
  setLoading: (loading: boolean) => void
  /** The post that sells it. */
  attributionUri: string
  inFeed: boolean
}

const SOURCE = 'post'
const PICTURE = {width: 44, height: 44, borderRadius: 8}

/** What the post sells, and two ways to have it: in the basket, or at once. */
export function ProductBuyBarInner({product, loading, setLoading, attributionUri, inFeed}: Props) {
  const {listed} = useReading()
  const {t} = useLingui()
  const row = useRow()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  const requireAuth = useRequireAuth()
  const [dialog, setDialog] = useState<'open' | 'closed'>()
  const add = useAdd(product, setLoading)
  const {data: store, dataUpdatedAt} = useStoreProfileQuery(product.sellerDid)
  const {id, title, price, currency, images, deliveryMethod} = product
  const variantCount = useVariantCount(product)

  const isPayable =
    !isDigitalPurchaseBlocked(deliveryMethod) && !!chosenPayment(payWaysOf(product, store))
  const isSoldOut = isOutOfStock(product) && variantCount === 0
  const openPage = () =>
    navigation.push('ProductDetail', {
      productId: id,
      source: SOURCE,
      attributionUri,
      attributionType: SOURCE,
    })
  /** There is nowhere to choose a size or a colour here. */
  const orChoose = (act: () => void) => () => (variantCount === 0 ? requireAuth(act) : openPage())
  return (
    <>
      <View testID="productBuyBar" style={[row, a.gap_sm, a.p_xs, BAR]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={listed([title, writePrice(price, currency)])}
          accessibilityHint={t`Opens the product`}
          onPress={openPage}
          style={({pressed}) => [
            row,
            a.flex_1,
            a.align_center,
            a.gap_sm,
            {minWidth: 0},
            pressed && PRESSED,
          ]}
        >
          <TilePicture uri={images[0]} mark={20} style={PICTURE} />
          <View style={[a.flex_1, {minWidth: 0}]}>
            <Text emoji numberOfLines={1} style={[a.text_sm, a.font_medium, a.leading_snug]}>
              {title}
            </Text>
            <Text
              numberOfLines={1}
              adjustsFontSizeToFit
              minimumFontScale={0.7}
              style={[a.text_sm, a.font_bold, a.tabular, a.leading_snug]}
            >
              {writePrice(price, currency)}
            </Text>
          </View>
        </Pressable>
        <Button
          label={t`Add to the basket`}
          color="secondary"
          size="small"
          disabled={loading || isSoldOut}
          onPress={orChoose(add)}
        >
          {loading ? <ButtonIcon icon={Loader} /> : <ButtonText>{t`Add`}</ButtonText>}
        </Button>
        <Button
          label={t`Buy`}
          color="primary"
          size="small"
          disabled={!isPayable || isSoldOut}
          onPress={orChoose(() => setDialog('open'))}
        >
          <ButtonText>{t`Buy`}</ButtonText>
        </Button>
      </View>
      <BarInTime answeredAt={inFeed ? dataUpdatedAt : 0}>
        {(isSoldOut || (!isPayable && (store || !inFeed))) && (
          <Text style={[a.text_xs, a.leading_snug, a.pt_xs, atoms.text_contrast_medium]}>
            {isSoldOut
              ? t`This is sold out.`
              : t`The shop doesn’t take payments here yet. You can write to it.`}
          </Text>
        )}
      </BarInTime>
      {dialog && (
        <Suspense fallback={null}>
          <CheckoutDialog
            open={dialog === 'open'}
            onClose={() => setDialog('closed')}
            product={product}
            attributionUri={attributionUri}
          />
        </Suspense>
      )}
    </>
  )
}

function useAdd(product: CommerceProduct, setLoading: Props['setLoading']) {
  const put = useAddWithNotice(product, SOURCE)
  const [once] = useState(() => createOnce((act: () => Promise<void>) => act()))
  const add = async () => {
    setLoading(true)
    await put()
    setLoading(false)
  }
  return () => void once(add)
}
