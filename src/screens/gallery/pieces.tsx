import type {ReactNode} from 'react'
import {View, type ViewStyle} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** The gallery's texts are not translated: a sample says what it has to in both directions itself. */
export const useSay = () => useReading().either

interface SectionProps {
  title: string
  note?: string
  children?: ReactNode
}

export function Section({title, note, children}: SectionProps) {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View style={a.gap_md} testID={`gallery-${title}`}>
      <View style={a.gap_2xs}>
        <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
          {title}
        </Text>
        {note && <Text style={[a.text_sm, a.leading_snug, text_contrast_medium]}>{note}</Text>}
      </View>
      {children}
    </View>
  )
}

export function Sample({label, children}: {label: string; children?: ReactNode}) {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View style={a.gap_xs}>
      <Text style={[a.text_xs, text_contrast_medium]}>{label}</Text>
      {children}
    </View>
  )
}

/** Samples side by side, in reading order, on as many lines as they need. */
export function Line({children, style}: {children: ReactNode; style?: ViewStyle}) {
  const direction = useRow()
  return <View style={[direction, a.flex_wrap, a.align_center, a.gap_sm, style]}>{children}</View>
}

/** A part of a section. */
export function Group({title, children}: {title: string; children?: ReactNode}) {
  return (
    <View style={[a.gap_sm, a.pb_lg]}>
      <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold]}>
        {title}
      </Text>
      <Line>{children}</Line>
    </View>
  )
}
