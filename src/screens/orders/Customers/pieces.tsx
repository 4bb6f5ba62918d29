import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {
  atoms as a,
  STATUS_FILL,
  type StatusRole,
  tint,
  useStatusColors,
  useTheme,
} from '@/components/theme'

/** One figure of a row. */
export function StatCell({label, value, color}: {label: string; value: string; color?: string}) {
  const named = useNamed()
  const {atoms} = useTheme()
  return (
    <View
      accessible
      accessibilityLabel={named(label, value)}
      // A long sum takes more of the row than a count, and sends the others below before it is cut.
      style={[a.align_center, a.gap_2xs, a.flex_grow, {maxWidth: '100%'}]}
    >
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.6}
        style={[a.text_lg, a.font_bold, a.tabular, {color: color ?? atoms.text.color}]}
      >
        {value}
      </Text>
      <Text style={[a.text_2xs, a.text_center, atoms.text_contrast_medium]}>{label}</Text>
    </View>
  )
}

export function Card({title, children}: {title: string; children: ReactNode}) {
  const {atoms} = useTheme()
  const {textStart} = useReading()
  return (
    <View
      style={[
        a.mx_lg,
        a.p_lg,
        a.gap_md,
        a.border,
        a.curve_continuous,
        atoms.border_contrast_low,
        atoms.bg,
        {borderRadius: 16},
      ]}
    >
      <Text
        accessibilityRole="header"
        style={[
          a.text_xs,
          a.font_bold,
          textStart,
          atoms.text_contrast_medium,
          {textTransform: 'uppercase', letterSpacing: 1},
        ]}
      >
        {title}
      </Text>
      {children}
    </View>
  )
}

interface ChipProps {
  testID?: string
  label: string
  icon: IconComponent
  role: StatusRole
  onPress: () => void
  accessibilityLabel: string
  accessibilityHint: string
}

/** One way to reach a customer. */
export function ContactChip({label, icon: Icon, role, ...press}: ChipProps) {
  const {row} = useReading()
  const color = useStatusColors()[role]
  return (
    <Pressable
      {...press}
      role="button"
      hitSlop={6}
      style={({pressed}) => [
        row,
        a.align_center,
        a.rounded_full,
        {gap: 6, paddingHorizontal: 12, paddingVertical: 7},
        {backgroundColor: tint(STATUS_FILL[role], '15'), opacity: pressed ? 0.75 : 1},
      ]}
    >
      <Icon width={14} fill={color} />
      <Text style={[a.text_xs, a.font_semi_bold, {color}]}>{label}</Text>
    </Pressable>
  )
}
