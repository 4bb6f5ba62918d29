import {View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {readingOf} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useCommerceTheme} from '@/components/theme'

interface Props {
  label: string
  value: string
  isArabic: boolean
}

export function PriceLine({label, value, isArabic}: Props) {
  const named = useNamed()
  const {secondary} = useCommerceTheme()
  return (
    <View
      accessible
      accessibilityLabel={named(label, value)}
      style={[readingOf(isArabic).row, a.align_baseline, a.justify_between, a.gap_md]}
    >
      <Text style={[a.text_sm, {color: secondary}]}>{label}</Text>
      <Text style={[a.text_sm, a.font_semi_bold, a.tabular]}>{value}</Text>
    </View>
  )
}
