/*
 * Draws a short progress bar with a title beside it. For a screen reader the two are one element,
 * read as the title alone.
 */
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  current: number
  total: number
  title: string
  /** For a title that counts up: its figures stand still. */
  tabularNumsTitle?: boolean
}

/**
 * Width of the track, from which the filled part is computed.
 */
const WIDTH = 56

/** How far the reader is in one task of a guide. */
export function ProgressGuideTask({current, total, title, tabularNumsTitle}: Props) {
  const {atoms, palette} = useTheme()
  const reading = useReading()
  // Shared by the track and the filled part, so their height and corners match.
  const bar = {height: 4, borderRadius: 2}
  // Capped at 1, so the fill never outgrows the track: 4 of 11 gives about 20 of the 56, and 13 of
  // 11 stays at 56.
  const done = Math.min(current / total, 1)
  return (
    <View accessible accessibilityLabel={title} style={[reading.row, a.align_center, a.gap_sm]}>
      <View style={[reading.alignStart, atoms.bg_contrast_100, bar, {width: WIDTH}]}>
        <View style={[bar, {width: WIDTH * done, backgroundColor: palette.primary_500}]} />
      </View>
      <Text
        style={[
          a.text_xs,
          a.font_semi_bold,
          atoms.text_contrast_medium,
          tabularNumsTitle && a.tabular,
        ]}
      >
        {title}
      </Text>
    </View>
  )
}
