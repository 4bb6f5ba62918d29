import {Image} from 'expo-image'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

const EDGE = 92

/** What the user has asked or shown. */
export function UserWords({text, images = []}: {text: string; images?: readonly string[]}) {
  const {atoms} = useTheme()
  const {row, alignEnd, selfEnd} = useReading()
  return (
    <View style={[alignEnd, a.gap_xs]}>
      {images.length > 0 && (
        <View style={[row, a.flex_wrap, a.gap_xs, selfEnd, {maxWidth: 3 * EDGE + 8}]}>
          {images.map(image => (
            <Image
              key={image}
              accessibilityIgnoresInvertColors
              source={image}
              contentFit="cover"
              style={[atoms.bg_contrast_50, {width: EDGE, height: EDGE, borderRadius: 14}]}
            />
          ))}
        </View>
      )}
      {!!text && (
        <View
          style={[
            a.px_lg,
            a.py_sm,
            a.curve_continuous,
            atoms.bg_contrast_50,
            {borderRadius: 18, maxWidth: '86%'},
          ]}
        >
          <Text
            emoji
            selectable
            style={[
              a.text_md,
              a.leading_snug,
              startsRightToLeft(text) ? a.text_right : a.text_left,
            ]}
          >
            {text}
          </Text>
        </View>
      )}
    </View>
  )
}
