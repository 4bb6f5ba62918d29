import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {StatusBadge} from '@/components/shop/commerce-tiles/StatusBadge'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {TileWords} from '@/components/shop/commerce-tiles/TileWords'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import {resolveProductTag} from '@/lib/shop/tile-tags'
import type {CommerceProduct} from '@/lib/trade/api/types'

interface Props {
  product: CommerceProduct
  /** Another shop of the same seller, which it is of. */
  shop?: string
  onPress: (product: CommerceProduct) => void
}

/** One of two things in a row of a store. */
export function ShopProductCard({product, shop, onPress}: Props) {
  const {t} = useLingui()
  const {listed} = useReading()
  const {atoms} = useTheme()
  const {title, price, compareAtPrice, currency, images, stock = -1, status} = product
  const hidden = status === 'draft' ? t`Draft` : status === 'archived' ? t`Archived` : undefined
  const tag = hidden ? null : resolveProductTag({...product, stock}, message => t(message))
  const cost = money(price, currency)
  const former =
    compareAtPrice && compareAtPrice > price ? money(compareAtPrice, currency) : undefined
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={listed([
        title,
        cost,
        former && t`instead of ${former}`,
        hidden,
        tag,
        shop,
      ])}
      testID={`storeProduct-${product.id}`}
      onPress={() => onPress(product)}
      style={({pressed}) => [styles.cell, pressed && {opacity: 0.9}]}
    >
      <TilePicture uri={images[0]} tag={tag} style={styles.picture} />
      <TileWords title={title} price={cost} former={former}>
        {hidden && <StatusBadge label={hidden} />}
      </TileWords>
      {shop && (
        <Text emoji numberOfLines={1} style={[a.text_xs, atoms.text_contrast_medium]}>
          {shop}
        </Text>
      )}
    </Pressable>
  )
}

export const CELL = {flexGrow: 1, flexShrink: 1, flexBasis: '47%', maxWidth: '50%'} as const

const styles = StyleSheet.create({
  cell: {...CELL, gap: 6},
  picture: {aspectRatio: 1, borderRadius: 14},
})
