import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {Pressable, StyleSheet, View} from 'react-native'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {readingOf, useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'

interface ProductRowItem {
  images?: string[]
  title: string
  price: number
  currency?: string
}

interface Props<Item extends ProductRowItem> {
  item: Item
  onSelect: (item: Item) => void
}

const PICTURE = 52

/** A product that can be put on a story. */
export function ProductRow<Item extends ProductRowItem>({item, onSelect}: Props<Item>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {danger} = useStatusColors()
  const {row} = useReading()
  const {images, title, price, currency} = item
  const picture = images?.[0]
  const {typed} = readingOf(startsRightToLeft(title))
  return (
    <Pressable
      testID="productRow"
      accessibilityRole="button"
      accessibilityLabel={t`Add ${title}`}
      onPress={() => onSelect(item)}
      style={({pressed}) => [
        row,
        styles.row,
        atoms.bg_contrast_25,
        atoms.border_contrast_low,
        pressed && {opacity: 0.7},
      ]}
    >
      {picture ? (
        <Image source={picture} accessibilityIgnoresInvertColors style={styles.picture} />
      ) : (
        <View style={[styles.picture, a.align_center, a.justify_center, atoms.bg_contrast_100]}>
          <Bag width={20} fill={atoms.text_contrast_medium.color} />
        </View>
      )}
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={2} style={[a.text_sm, a.font_bold, typed]}>
          {title}
        </Text>
        <Text style={[a.text_sm, a.font_bold, a.tabular, {color: danger}]}>
          {writePrice(price, currency || 'USD')}
        </Text>
      </View>
      <View style={[styles.pill, {backgroundColor: ACCENT_RAMP.primary_600}]}>
        <Text style={styles.add}>{t({message: 'Add', context: 'product'})}</Text>
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {...a.align_center, gap: 12, padding: 10, borderRadius: 12, borderWidth: 1},
  picture: {width: PICTURE, height: PICTURE, borderRadius: 10},
  pill: {paddingHorizontal: 12, paddingVertical: 6, borderRadius: 999},
  add: {color: '#FFFFFF', fontSize: 13, fontWeight: '600'},
})
