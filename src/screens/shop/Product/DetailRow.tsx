import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  label: string
  value: string
  valueColor?: string
  isLast: boolean
  /** The value leads somewhere. */
  onPress?: () => void
  hint?: string
}

/** One of the facts about a product. */
export function DetailRow({label, value, valueColor, isLast, onPress, hint}: Props) {
  const {atoms, palette} = useTheme()
  const color = onPress ? palette.primary_600 : valueColor
  const {row, textEnd} = useReading()
  return (
    <View
      style={[
        row,
        a.justify_between,
        a.gap_lg,
        a.py_md,
        !isLast && [atoms.border_contrast_low, {borderBottomWidth: StyleSheet.hairlineWidth}],
      ]}
    >
      <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>{label}</Text>
      <Text
        role={onPress && 'button'}
        accessibilityHint={hint}
        onPress={onPress}
        style={[
          a.flex_1,
          a.text_md,
          a.font_semi_bold,
          a.leading_snug,
          a.tabular,
          textEnd,
          !!color && {color},
        ]}
      >
        {value}
      </Text>
    </View>
  )
}
