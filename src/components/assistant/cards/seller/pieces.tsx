import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

export function Card({style, children}: {style?: StyleProp<ViewStyle>; children?: ReactNode}) {
  const {bg, border_contrast_low} = useTheme().atoms
  return (
    <View style={[a.border, a.overflow_hidden, border_contrast_low, bg, {borderRadius: 6}, style]}>
      {children}
    </View>
  )
}

export function Sep() {
  const {borderColor} = useTheme().atoms.border_contrast_low
  return <View style={{height: StyleSheet.hairlineWidth, backgroundColor: borderColor}} />
}

/** For a seller's card that lists facts; the app's own road is the `KV` of the cards that one fills in. */
export function KV({label, value, bold = false}: {label: string; value: string; bold?: boolean}) {
  const {row, textEnd} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View style={[row, a.justify_between, a.gap_md]}>
      <Text style={[a.text_sm, text_contrast_medium]}>{label}</Text>
      <Text style={[a.flex_shrink, a.text_sm, textEnd, bold && a.font_bold]}>{value}</Text>
    </View>
  )
}
