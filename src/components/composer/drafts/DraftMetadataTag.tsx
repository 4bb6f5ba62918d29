/*
 * Draws an icon and a single line of text in one shared colour, as used for the small facts below
 * a draft. Long text is cut to the line and may shrink beside its neighbours.
 */
import {View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  display?: 'info' | 'warning'
  icon: IconComponent
  text: string
}

/** A few words about a draft. */
export function DraftMetadataTag({display = 'info', icon: Icon, text}: Props) {
  const {name, atoms} = useTheme()
  const {row} = useReading()
  // The light theme gets the darker amber; themes of any other name get the brighter one.
  const amber = name === 'light' ? '#C99A00' : '#FFC404'
  const color = display === 'warning' ? amber : atoms.text_contrast_medium.color
  return (
    <View style={[row, a.align_center, a.gap_xs, a.flex_shrink]}>
      <Icon size="sm" fill={color} />
      <Text numberOfLines={1} style={[a.flex_shrink, a.text_sm, a.leading_snug, {color}]}>
        {text}
      </Text>
    </View>
  )
}
