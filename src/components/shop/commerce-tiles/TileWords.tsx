import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  title: string
  price: string
  /** The price before a discount. */
  former?: string
  /** Beside the price. */
  children?: ReactNode
}

/** The name and the price under the picture of something that is sold. */
export function TileWords({title, price, former, children}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <View style={a.gap_2xs}>
      <Text emoji numberOfLines={2} style={[a.text_sm, a.leading_snug]}>
        {title}
      </Text>
      <View style={[row, a.align_baseline, a.gap_xs]}>
        <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.tabular, a.leading_snug]}>
          {price}
        </Text>
        {former && (
          <Text
            accessibilityLabel={t`instead of ${former}`}
            numberOfLines={1}
            style={[
              a.flex_shrink,
              a.text_xs,
              a.tabular,
              atoms.text_contrast_medium,
              {textDecorationLine: 'line-through'},
            ]}
          >
            {former}
          </Text>
        )}
        {children}
      </View>
    </View>
  )
}
