import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

const LABEL = {minWidth: 84, maxWidth: 120}

/** One line of what a request tells. */
export function MetaLine({label, value}: {label: string; value: string}) {
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <View accessible style={[row, a.align_start, a.gap_md]}>
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium, LABEL]}>{label}</Text>
      <Text emoji selectable style={[a.flex_1, a.text_sm, a.leading_snug, a.tabular]}>
        {value}
      </Text>
    </View>
  )
}
