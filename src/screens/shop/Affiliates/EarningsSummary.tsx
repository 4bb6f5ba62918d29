/*
 * Sums up what recommending has brought: a coloured panel with the diamonds, and below it three
 * small cards for sales, clicks and links. It does no fetching or adding up of its own; the totals
 * come ready from the parent and are only formatted for the current language.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {useRow} from '@/components/kit/row'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, DANGER, useTheme} from '@/components/theme'
import type {AffiliateEarnings} from '@/lib/shop/api/affiliates'

/**
 * Fixed rather than taken from the theme, because the panel behind it has the fixed DANGER colour
 * too.
 */
const WHITE = '#FFFFFF'

/** What recommendations have earned; nothing while that is not known. */
export function EarningsSummary({earnings}: {earnings?: AffiliateEarnings}) {
  const {t, i18n} = useLingui()
  const row = useRow()
  // Stands after the hooks on purpose: React needs the same hooks in the same order on each
  // render, and earnings may be missing first and arrive later. Totals of zero are still drawn,
  // since only a missing object stops here.
  if (!earnings) return null
  const {totalDiamonds, totalSales, totalClicks, totalLinks} = earnings
  return (
    <View style={a.gap_md}>
      <View
        style={[
          a.align_center,
          a.gap_xs,
          a.p_xl,
          a.curve_continuous,
          {backgroundColor: DANGER, borderRadius: RADIUS.surface},
        ]}
      >
        <Text emoji style={{fontSize: 32, lineHeight: 40}}>
          💎
        </Text>
        <Text style={[a.text_3xl, a.font_bold, a.tabular, {color: WHITE}]}>
          {i18n.number(totalDiamonds)}
        </Text>
        <Text style={[a.text_sm, a.text_center, {color: WHITE}]}>
          {t`Diamonds earned by recommending`}
        </Text>
      </View>
      <View style={[row, a.gap_sm]}>
        <StatCard emoji="🛒" value={totalSales} label={t`Sales`} />
        <StatCard emoji="👆" value={totalClicks} label={t`Clicks`} />
        <StatCard emoji="🔗" value={totalLinks} label={t`Links`} />
      </View>
    </View>
  )
}

/**
 * The value stays a plain number, and the card formats it for both the eye and the screen reader.
 */
interface StatProps {
  emoji: string
  value: number
  label: string
}

/**
 * Shows one figure with its emoji and label. The outer view is a single accessible element, so
 * label and number are read together instead of as three separate texts. It shares its row's width
 * equally with its neighbours through flex.
 */
export function StatCard({emoji, value, label}: StatProps) {
  const {i18n} = useLingui()
  const named = useNamed()
  const {atoms} = useTheme()
  return (
    <View
      accessible
      accessibilityLabel={named(label, i18n.number(value))}
      style={[
        a.flex_1,
        a.align_center,
        a.gap_2xs,
        a.py_md,
        a.border,
        a.curve_continuous,
        atoms.bg_contrast_25,
        atoms.border_contrast_low,
        {borderRadius: 14},
      ]}
    >
      <Text emoji style={{fontSize: 20, lineHeight: 26}}>
        {emoji}
      </Text>
      <Text style={[a.text_md, a.font_bold, a.tabular]}>{i18n.number(value)}</Text>
      <Text style={[a.text_xs, atoms.text_contrast_medium]}>{label}</Text>
    </View>
  )
}
