import type {ReactNode} from 'react'
import {type LayoutChangeEvent, StyleSheet, View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** Between the page's content and its edges. */
export const SIDE = 20

interface Props {
  eyebrow: string
  eyebrowSuffix?: string
  /** The colour of the line above. */
  hairline: string
  onLayout?: (event: LayoutChangeEvent) => void
  children: ReactNode
}

/** A part of the checkout under a small heading. */
export function Section({eyebrow, eyebrowSuffix, hairline, onLayout, children}: Props) {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View onLayout={onLayout} style={[styles.section, {borderTopColor: hairline}]}>
      <View style={[useRow(), a.flex_wrap, {columnGap: 4}]}>
        <Text accessibilityRole="header" style={[styles.eyebrow, text_contrast_medium]}>
          {eyebrow}
        </Text>
        {!!eyebrowSuffix && (
          <Text style={[styles.suffix, text_contrast_medium]}>{`· ${eyebrowSuffix}`}</Text>
        )}
      </View>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  section: {
    gap: 12,
    paddingHorizontal: SIDE,
    paddingVertical: 18,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  eyebrow: {fontSize: 11, fontWeight: '700', letterSpacing: 0.5, textTransform: 'uppercase'},
  suffix: {fontSize: 11, fontWeight: '600'},
})
