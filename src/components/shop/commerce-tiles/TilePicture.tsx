import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {FadingImage} from '@/components/media/FadingImage'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  uri: string | undefined
  /** Of the bag that stands where there is no picture. */
  mark?: number
  /** A word in its corner, such as how often it was sold. */
  tag?: string | null
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** The picture of something on sale, or a bag in its place. */
export function TilePicture({uri, mark = 32, tag, style, children}: Props) {
  const {atoms} = useTheme()
  const {atStart} = useReading()
  return (
    <View style={[a.overflow_hidden, atoms.bg_contrast_50, style]}>
      {uri ? (
        <FadingImage source={uri} style={StyleSheet.absoluteFill} />
      ) : (
        <View style={[a.flex_1, a.align_center, a.justify_center, {opacity: 0.25}]}>
          <Bag width={mark} fill={atoms.text.color} />
        </View>
      )}
      {tag && (
        <View style={[styles.tag, atStart(8)]}>
          <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={[a.tabular, styles.words]}>
            {tag}
          </Text>
        </View>
      )}
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  tag: {
    position: 'absolute',
    top: 8,
    minHeight: 22,
    borderRadius: 7,
    paddingHorizontal: 7,
    justifyContent: 'center',
    backgroundColor: 'rgba(11, 13, 17, 0.72)',
  },
  words: {...a.text_2xs, ...a.font_bold, ...a.leading_tight, color: '#FFFFFF'},
})
