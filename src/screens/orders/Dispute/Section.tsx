import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useCommerceTheme, useTheme} from '@/components/theme'

export function Section({title, children}: {title: string; children: ReactNode}) {
  const {atoms} = useTheme()
  const {separator} = useCommerceTheme()
  return (
    <View style={a.gap_sm}>
      <Text accessibilityRole="header" style={[a.text_md, a.font_bold]}>
        {title}
      </Text>
      <View
        style={[
          a.overflow_hidden,
          a.curve_continuous,
          atoms.bg,
          {borderRadius: RADIUS.surface, borderWidth: 0.5, borderColor: separator},
        ]}
      >
        {children}
      </View>
    </View>
  )
}

export function InfoRow({label, value}: {label: string; value: string}) {
  const named = useNamed()
  const {row, textEnd} = useReading()
  const {secondary, fill} = useCommerceTheme()
  return (
    <View
      accessible
      accessibilityLabel={named(label, value)}
      style={[
        row,
        a.justify_between,
        a.gap_lg,
        a.px_md,
        a.py_md,
        {borderBottomWidth: 0.5, borderBottomColor: fill},
      ]}
    >
      <Text style={[a.text_sm, {color: secondary}]}>{label}</Text>
      <Text emoji style={[a.flex_1, a.text_sm, a.font_semi_bold, a.tabular, textEnd]}>
        {value}
      </Text>
    </View>
  )
}
