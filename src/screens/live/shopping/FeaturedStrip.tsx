import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Glass} from '@/components/live/Glass'
import {LIVE} from '@/components/live/look'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {LivePin} from '@/lib/live/api/live-shopping'
import {isOutOfStock} from '@/lib/shop/stock'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useForSale} from '@/state/live/useForSale'
import {useProductQuery} from '@/state/shop/queries/products'
import {PinPrice, useSpokenPrice} from './PinPrice'

interface Props {
  pin: LivePin
  onPress: () => void
  /** Absent for the host. */
  onBuy?: (product: CommerceProduct) => void
}

/** The thing that is talked about, in the room itself. */
export function FeaturedStrip({pin, onPress, onBuy}: Props) {
  const {t} = useLingui()
  const {row, listed} = useReading()
  const {data: product} = useProductQuery(pin.productId)
  const problem = useForSale(product)
  const price = useSpokenPrice(pin, product)
  // A flash sale is heard as it begins: nobody goes back to a button to see whether its price has changed.
  const title = listed([product?.title, price?.text])
  useAnnounced(title && t`Now on sale here: ${title}`)
  if (!product) return null
  return (
    <Animated.View entering={FadeIn.duration(180)} exiting={FadeOut.duration(180)}>
      <Glass radius={16} style={styles.strip}>
        <View style={[row, a.align_center, {gap: 10}]}>
          <Pressable
            testID="liveFeatured"
            role="button"
            accessibilityLabel={product.title}
            accessibilityValue={price}
            accessibilityHint={t`Shows everything that is on sale here`}
            onPress={onPress}
            style={({pressed}) => [
              row,
              a.flex_1,
              a.align_center,
              {gap: 10},
              pressed && {opacity: 0.6},
            ]}
          >
            <TilePicture uri={product.images[0]} mark={20} style={styles.picture} />
            <View style={a.flex_1}>
              <Text emoji numberOfLines={1} maxFontSizeMultiplier={MOST_SCALE} style={styles.title}>
                {product.title}
              </Text>
              <PinPrice
                pin={pin}
                product={product}
                color={LIVE.white}
                quiet={LIVE.quiet}
                flash={LIVE.gold}
              />
            </View>
          </Pressable>
          {onBuy && (
            <Pressable
              testID="liveBuy"
              role="button"
              accessibilityLabel={problem ?? t`Buy`}
              disabled={!!problem}
              hitSlop={6}
              onPress={() => onBuy(product)}
              style={({pressed}) => [styles.buy, (pressed || !!problem) && {opacity: 0.6}]}
            >
              <Text numberOfLines={1} maxFontSizeMultiplier={MOST_SCALE} style={styles.word}>
                {isOutOfStock(product) ? t`Sold out` : t`Buy`}
              </Text>
            </Pressable>
          )}
        </View>
      </Glass>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  strip: {marginHorizontal: LIVE.SIDE, padding: 6},
  picture: {width: 44, height: 44, borderRadius: 10},
  title: {color: LIVE.white, fontSize: 14, lineHeight: 19, fontWeight: '600'},
  buy: {
    height: 36,
    borderRadius: 18,
    paddingHorizontal: 16,
    justifyContent: 'center',
    marginHorizontal: 4,
    backgroundColor: LIVE.white,
  },
  word: {color: LIVE.night, fontSize: 14, lineHeight: 18, fontWeight: '700'},
})
