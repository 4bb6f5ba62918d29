/*
 * Draws the building blocks of the storefront figures: a labelled bar, a tile with one number, and
 * a framed section with a heading. They fetch nothing and get their values from the cards; the
 * tile takes texts that are already formatted, while the bar shortens its own number and works out
 * its share. Bar and tile are each read out as one element.
 */
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Bar} from '@/components/studio/charts/Bar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useShortCount} from '@/lib/numbers/short'
import {shareOf} from './figures'

interface BarProps {
  label: string
  value: number
  /** The value that fills the whole track. */
  maxValue: number
  accent: string
}

/** One step on the way to a purchase. */
export function FunnelBar({label, value, maxValue, accent}: BarProps) {
  const named = useNamed()
  const {atoms} = useTheme()
  const {row} = useReading()
  const shown = useShortCount()(value)
  return (
    <View accessible accessibilityLabel={named(label, shown)} style={a.gap_xs}>
      <View style={[row, a.align_baseline, a.gap_sm]}>
        <Text numberOfLines={1} style={[a.flex_1, a.text_xs, atoms.text_contrast_medium]}>
          {label}
        </Text>
        <Text style={[a.text_xs, a.font_semi_bold, a.tabular]}>{shown}</Text>
      </View>
      <Bar parts={[{share: shareOf(value, maxValue), color: accent}]} />
    </View>
  )
}

interface StatProps {
  emoji: string
  label: string
  value: string
  sub: string
}

/**
 * A long value stays on one line and shrinks to 60% of its size at the least. The emoji is not
 * part of the spoken label, which joins label, value and `sub`.
 */
export function StatCard({emoji, label, value, sub}: StatProps) {
  const {listed} = useReading()
  const named = useNamed()
  const {atoms} = useTheme()
  return (
    <View
      accessible
      accessibilityLabel={listed([named(label, value), sub])}
      style={[a.flex_1, a.align_center, a.p_md, a.rounded_xl, atoms.bg_contrast_25]}
    >
      <Text emoji style={{fontSize: 24, lineHeight: 30}}>
        {emoji}
      </Text>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.6}
        style={[a.text_lg, a.font_bold, a.tabular, a.mt_xs]}
      >
        {value}
      </Text>
      <Text style={[a.text_2xs, a.text_center, atoms.text_contrast_medium]}>{label}</Text>
      <Text style={[a.text_2xs, a.text_center, atoms.text_contrast_low]}>{sub}</Text>
    </View>
  )
}

export function SectionCard({title, children}: {title: string; children: ReactNode}) {
  const {atoms} = useTheme()
  return (
    <View
      style={[
        a.p_md,
        a.rounded_xl,
        atoms.bg,
        a.gap_md,
        {borderWidth: 1, borderColor: atoms.border_contrast_low.borderColor},
      ]}
    >
      <Text accessibilityRole="header" style={[a.text_md, a.font_bold]}>
        {title}
      </Text>
      {children}
    </View>
  )
}
