import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {Text} from '@/components/Text/Text'
import {
  atoms as a,
  STATUS_FILL,
  type StatusRole,
  tint,
  useStatusColors,
  useTheme,
} from '@/components/theme'

interface Props {
  label: string
  value: number
  role: StatusRole
}

/** One total, in the colour of what it means. */
export function SummaryBox({label, value, role}: Props) {
  const {i18n} = useLingui()
  const named = useNamed()
  const {atoms} = useTheme()
  const color = useStatusColors()[role]
  const fill = STATUS_FILL[role]
  const shown = i18n.number(value)
  return (
    <View
      accessible
      accessibilityLabel={named(label, shown)}
      style={[
        a.flex_1,
        a.align_center,
        a.px_xs,
        a.py_md,
        a.gap_2xs,
        {borderRadius: 12, borderWidth: 1},
        {backgroundColor: tint(fill, '10'), borderColor: tint(fill, '30')},
      ]}
    >
      <Text style={[a.text_xl, a.font_bold, a.tabular, {color}]}>{shown}</Text>
      <Text numberOfLines={1} style={[a.text_2xs, atoms.text_contrast_medium]}>
        {label}
      </Text>
    </View>
  )
}
