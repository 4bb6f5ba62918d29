import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** One fact: its name where one begins to read, what it is at the end. */
export function Field({label, value}: {label: string; value: string}) {
  const {text_contrast_medium} = useTheme().atoms
  const {row, textEnd} = useReading()
  return (
    <View accessible style={[row, a.align_center, a.justify_between, a.gap_lg, {minHeight: 44}]}>
      <Text style={[a.text_sm, text_contrast_medium]}>{label}</Text>
      <Text
        selectable
        numberOfLines={1}
        style={[a.text_md, a.font_semi_bold, a.tabular, a.flex_1, textEnd]}
      >
        {value}
      </Text>
    </View>
  )
}
