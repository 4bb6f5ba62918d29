import {View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {readingOf} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, INFO_LIGHT, useStatusColors, useTheme} from '@/components/theme'

interface SummaryRowProps {
  label: string
  value: string
  bold?: boolean
  isLast?: boolean
  isArabic: boolean
}

export function SummaryRow({label, value, bold, isLast, isArabic}: SummaryRowProps) {
  const {atoms} = useTheme()
  const named = useNamed()
  const {row, textStart, textEnd} = readingOf(isArabic)
  return (
    <View
      accessible
      accessibilityLabel={named(label, value)}
      style={[
        row,
        a.justify_between,
        a.gap_lg,
        a.py_sm,
        !isLast && [atoms.border_contrast_low, {borderBottomWidth: 0.5}],
      ]}
    >
      <Text style={[a.text_sm, textStart, atoms.text_contrast_medium]}>{label}</Text>
      <Text
        style={[
          a.flex_1,
          a.text_sm,
          a.tabular,
          textEnd,
          bold ? a.font_bold : a.font_semi_bold,
          atoms.text,
        ]}
      >
        {value}
      </Text>
    </View>
  )
}

const DOT = {width: 22, height: 22, borderRadius: 11}

export function Step({number, text, isArabic}: {number: number; text: string; isArabic: boolean}) {
  const {atoms} = useTheme()
  const {info} = useStatusColors()
  const {row, textStart} = readingOf(isArabic)
  const writingDirection = isArabic ? 'rtl' : 'ltr'
  return (
    <View style={[row, a.align_center, {gap: 10, paddingVertical: 6}]}>
      <View style={[a.align_center, a.justify_center, DOT, {backgroundColor: INFO_LIGHT}]}>
        <Text style={[a.text_2xs, a.font_bold, a.tabular, {color: info}]}>{number}</Text>
      </View>
      <Text
        style={[
          a.flex_1,
          a.text_sm,
          a.leading_snug,
          textStart,
          atoms.text_contrast_medium,
          {writingDirection},
        ]}
      >
        {text}
      </Text>
    </View>
  )
}
