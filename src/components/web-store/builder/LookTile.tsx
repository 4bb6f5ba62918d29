/*
 * Draws a tiny picture of a store from its settings: two bars for text and one for a button, on
 * the page's own ground. Settings may be of any shape, so each value is checked or replaced before
 * it reaches a style. Screen readers skip it.
 */
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {useTheme} from '@/components/theme'
import {lookOf} from '@/lib/web-store/look/spellings'

/** What no page is drawn in shows as little as a page without a look. */
const colorOf = (value: unknown, otherwise: string) =>
  typeof value === 'string' && value ? value : otherwise

/** A web store from far away: its ground, its letters, its button. */
export function LookTile({settings}: {settings: unknown}) {
  const {atoms} = useTheme()
  const {alignStart} = useReading()
  const {backgroundColor, textColor, accentColor, colors, cardRadius} = lookOf(settings)
  // Also what the muted line and the button fall back on, so a look with a text colour alone is
  // still drawn in one ink.
  const ink = colorOf(textColor, '#111111')
  // Held between 0 and 24, then drawn at a quarter: 12 gives 3, and 40 gives 24 / 4 = 6, half the
  // button's height of 12 and so fully round. What is no number counts as 0.
  const corner = Math.min(Math.max(Number(cardRadius) || 0, 0), 24) / 4
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[
        styles.page,
        alignStart,
        atoms.border_contrast_low,
        {backgroundColor: colorOf(backgroundColor, '#FFFFFF')},
      ]}
    >
      <View style={[styles.heading, {backgroundColor: ink}]} />
      <View style={[styles.line, {backgroundColor: colorOf(colors?.textMuted, ink)}]} />
      <View
        style={[styles.button, {backgroundColor: colorOf(accentColor, ink), borderRadius: corner}]}
      />
    </View>
  )
}

/**
 * Padding and border leave 52 - 16 - 2 = 34 each way; the bars with their gaps need 5 + 4 + 3 + 4
 * + 12 = 28 in height and 30 in width.
 */
const styles = StyleSheet.create({
  page: {
    width: 52,
    height: 52,
    padding: 8,
    gap: 4,
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: RADIUS.thumb,
    borderCurve: 'continuous',
  },
  heading: {width: 30, height: 5, borderRadius: 2.5},
  line: {width: 22, height: 3, borderRadius: 1.5, opacity: 0.7},
  button: {width: 26, height: 12},
})
