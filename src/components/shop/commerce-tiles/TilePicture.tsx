import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {FadingImage} from '@/components/media/FadingImage'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  uri: string | undefined
  /** Of the bag that stands where there is no picture. */
  mark?: number
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** The picture of something on sale, or a bag in its place. */
export function TilePicture({uri, mark = 32, style, children}: Props) {
  const {atoms} = useTheme()
  return (
    <View style={[a.overflow_hidden, atoms.bg_contrast_50, style]}>
      {uri ? (
        <FadingImage source={uri} style={StyleSheet.absoluteFill} />
      ) : (
        <View style={[a.flex_1, a.align_center, a.justify_center, {opacity: 0.25}]}>
          <Bag width={mark} fill={atoms.text.color} />
        </View>
      )}
      {children}
    </View>
  )
}
