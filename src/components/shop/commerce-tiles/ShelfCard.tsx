import {Image} from 'expo-image'
import {memo, type ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {atoms as a, useTheme} from '@/components/theme'
import {SHELF_TILE_RADIUS} from './measures'

interface Props {
  imageUri?: string
  recyclingKey?: string
  onPress: () => void
  accessibilityLabel?: string
  /** Width by height. */
  aspectRatio?: number
  imageOverlay?: ReactNode
  /** Stands under the picture. */
  info?: ReactNode
}

/** One of two tiles in a row of a shelf. */
export const ShelfCard = memo(function ShelfCard({
  imageUri,
  recyclingKey,
  onPress,
  accessibilityLabel,
  aspectRatio = 0.75,
  imageOverlay,
  info,
}: Props) {
  const {atoms} = useTheme()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      style={styles.card}
    >
      <View style={[a.overflow_hidden, styles.picture, {aspectRatio}]}>
        {imageUri ? (
          <Image
            accessibilityIgnoresInvertColors
            source={imageUri}
            recyclingKey={recyclingKey}
            contentFit="cover"
            style={StyleSheet.absoluteFill}
          />
        ) : (
          <View style={[a.flex_1, a.align_center, a.justify_center, atoms.bg_contrast_50]}>
            <Bag width={48} fill={atoms.text.color} style={{opacity: 0.15}} />
          </View>
        )}
        {imageOverlay}
      </View>
      {info && <View style={styles.info}>{info}</View>}
    </Pressable>
  )
})

const styles = StyleSheet.create({
  card: {flex: 1, maxWidth: '50%'},
  picture: {borderRadius: SHELF_TILE_RADIUS, backgroundColor: '#000000'},
  info: {gap: 3},
})
