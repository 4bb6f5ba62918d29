import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  image: string | undefined
  title: string
  /** The chosen variant, the number of pieces. */
  notes: (string | undefined)[]
  /** At the end of the row. */
  children?: ReactNode
}

const PICTURE = {width: 64, height: 64, borderRadius: RADIUS.thumb}

/** What is being bought, at the head of a sheet. */
export function ItemHead({image, title, notes, children}: Props) {
  const {atoms} = useTheme()
  const {row, inLine} = useReading()
  return (
    <View style={[row, a.align_center, a.gap_md]}>
      <TilePicture uri={image} mark={24} style={PICTURE} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text
          emoji
          accessibilityRole="header"
          numberOfLines={2}
          style={[a.text_lg, a.font_semi_bold, a.leading_snug]}
        >
          {title}
        </Text>
        {notes.some(Boolean) && (
          <Text style={[a.text_sm, a.leading_snug, a.tabular, atoms.text_contrast_medium]}>
            {inLine(...notes)}
          </Text>
        )}
      </View>
      {children}
    </View>
  )
}
