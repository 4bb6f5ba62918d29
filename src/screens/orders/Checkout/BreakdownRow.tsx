import {View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {readingOf} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

interface Props {
  label: string
  value: string
  isRTL: boolean
  /** The colour of the label. */
  muted: string
  textColor: string
}

/** One line of what the order comes to. */
export function BreakdownRow({label, value, isRTL, muted, textColor}: Props) {
  const named = useNamed()
  return (
    <View
      accessible
      accessibilityLabel={named(label, value)}
      style={[readingOf(isRTL).row, a.align_baseline, a.justify_between, a.gap_md]}
    >
      <Text style={{fontSize: 13, color: muted}}>{label}</Text>
      <Text style={[a.tabular, {fontSize: 13, fontWeight: '600', color: textColor}]}>{value}</Text>
    </View>
  )
}
