/*
 * Provides the frame and the rows that the shop panels in a conversation are built from. The frame
 * draws a header, then whatever rows or tiles it is given, then a button that leads to the full
 * view. It loads nothing and decides nothing about the data; texts, colours and the press handler
 * come from the caller. The reading direction is passed in as well, and each piece turns it into
 * styles for itself.
 */
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {readingOf} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {ACCENT, accentText, CARD, cardBg, cardBorder} from '@/components/studio/cockpit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isolated} from '@/lib/strings/text'

/** Named colours of the workspace. Two digits of opacity go behind them. */
export const COCKPIT_COLORS = {orderAmber: ACCENT.amber.base}

interface BlockProps {
  title: string
  /** An emoji. */
  icon: string
  /**
   * Zero is shown as a number; only undefined leaves it out.
   */
  count?: number
  /**
   * Draws a strip along the edge where reading starts. Without a colour there is no strip.
   */
  accentColor?: string
  expandLabel: string
  onExpand: () => void
  isRTL: boolean
  children: ReactNode
}

/** A small live panel of the shop in the conversation. */
export function ExchangeBlock({
  title,
  icon,
  count,
  accentColor,
  expandLabel,
  onExpand,
  isRTL,
  children,
}: BlockProps) {
  const theme = useTheme()
  // The direction comes from the caller's flag and not from a hook, so the row, the strip and the
  // button all turn together with it.
  const {row, atStart, selfStart} = readingOf(isRTL)
  // The button's ground is this colour with opacity digits added to the text, 14 at rest and 28
  // while pressed. The colour must therefore stay a six-digit hex value.
  const {orderAmber} = COCKPIT_COLORS
  return (
    <View
      testID="exchangeBlock"
      style={[
        a.curve_continuous,
        styles.block,
        {backgroundColor: cardBg(theme), borderColor: cardBorder(theme)},
      ]}
    >
      {!!accentColor && (
        <View style={[styles.accent, atStart(0), {backgroundColor: accentColor}]} />
      )}
      <View style={[row, a.align_center, a.gap_sm]}>
        <Text emoji aria-hidden style={a.text_md}>
          {icon}
        </Text>
        <Text accessibilityRole="header" style={[a.flex_shrink, a.text_md, a.font_semi_bold]}>
          {title}
        </Text>
        {count !== undefined && (
          <Text style={[a.text_sm, a.tabular, theme.atoms.text_contrast_medium]}>{count}</Text>
        )}
      </View>
      {children}
      <Pressable
        role="button"
        accessibilityHint=""
        hitSlop={{top: 6, bottom: 6}}
        onPress={onExpand}
        style={({pressed}) => [
          selfStart,
          styles.expand,
          {backgroundColor: orderAmber + (pressed ? '28' : '14')},
        ]}
      >
        <Text style={[a.text_sm, a.font_semi_bold, {color: accentText(ACCENT.amber, theme)}]}>
          {expandLabel}
        </Text>
      </Pressable>
    </View>
  )
}

interface RowProps {
  primary: string
  secondary: string
  /**
   * Shown as it is, so it has to be translated already.
   */
  status: string
  /**
   * Colours the status text only.
   */
  statusColor: string
  isRTL: boolean
  /** Another one follows. */
  showSeparator: boolean
}

/**
 * One line of a panel, read out as a single element. The two texts on the left take the free width
 * and are cut to one line each, which leaves the status its room.
 */
export function CompactRow({
  primary,
  secondary,
  status,
  statusColor,
  isRTL,
  showSeparator,
}: RowProps) {
  const theme = useTheme()
  return (
    <View
      accessible
      style={[
        readingOf(isRTL).row,
        a.align_center,
        a.gap_md,
        styles.row,
        showSeparator && [styles.line, {borderBottomColor: cardBorder(theme)}],
      ]}
    >
      <View style={a.flex_1}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_medium]}>
          {primary}
        </Text>
        <Text
          emoji
          numberOfLines={1}
          style={[a.text_sm, a.tabular, theme.atoms.text_contrast_medium]}
        >
          {isolated(secondary)}
        </Text>
      </View>
      <Text style={[a.text_sm, a.font_medium, a.tabular, {color: statusColor}]}>{status}</Text>
    </View>
  )
}

/**
 * The block clips what lies over its edge, so the strip follows the rounded corners. The least
 * height keeps rows even when a text is short.
 */
const styles = StyleSheet.create({
  block: {
    padding: 14,
    gap: 8,
    borderRadius: RADIUS.surface,
    overflow: 'hidden',
    borderWidth: StyleSheet.hairlineWidth,
  },
  accent: {position: 'absolute', top: 0, bottom: 0, width: CARD.accentWidth},
  row: {minHeight: 48, paddingVertical: 6},
  line: {borderBottomWidth: StyleSheet.hairlineWidth},
  expand: {paddingHorizontal: 12, paddingVertical: 7, borderRadius: 999},
})
