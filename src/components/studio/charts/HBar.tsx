import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {Bar} from './Bar'

interface Props {
  label: string
  /** At the far end. */
  value: string
  /** A further fact before the value. */
  note?: string
  /** Against the largest of its kind. */
  share: number
  color?: string
}

/** One of several that are compared: its name, its figure and a bar. */
export function HBar({label, value, note, share, color}: Props) {
  const {text_contrast_medium} = useTheme().atoms
  const {listed, row} = useReading()
  return (
    <View
      accessible
      accessibilityLabel={listed([label, note, value])}
      style={[a.gap_xs, a.px_md, a.py_sm]}
    >
      <View style={[row, a.align_baseline, a.gap_sm]}>
        <Text numberOfLines={1} style={[a.flex_1, a.text_sm, a.font_medium]}>
          {label}
        </Text>
        {!!note && <Text style={[a.text_xs, a.tabular, text_contrast_medium]}>{note}</Text>}
        <Text style={[a.text_sm, a.font_semi_bold, a.tabular]}>{value}</Text>
      </View>
      <Bar parts={[{share, color}]} />
    </View>
  )
}
