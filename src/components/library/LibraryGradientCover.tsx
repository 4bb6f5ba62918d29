/*
 * Paints a rounded panel with a diagonal gradient, a faint white veil over it and the children on
 * top. The layers fill the panel absolutely, so the children alone take part in its layout.
 */
import {LinearGradient} from 'expo-linear-gradient'
import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {CARD, coverGradientForSlug, RADIUS} from '@/lib/library/look'

interface Props {
  slug?: string
  height?: number
  borderRadius?: number
  /**
   * At least two colours, as a gradient needs. When given, they replace those worked out from the
   * slug.
   */
  colors?: readonly [string, string, ...string[]]
  children?: ReactNode
  style?: StyleProp<ViewStyle>
}

/** A panel in the colours of a document. */
export function LibraryGradientCover({
  slug,
  height = CARD.heroHeight,
  borderRadius = RADIUS.lg,
  colors = coverGradientForSlug(slug),
  children,
  style,
}: Props) {
  // The caller's style comes last and can override the height and radius.
  return (
    <View style={[styles.box, {height, borderRadius}, style]}>
      <LinearGradient
        colors={colors}
        start={{x: 0, y: 0}}
        end={{x: 1, y: 1}}
        style={StyleSheet.absoluteFill}
      />
      <View style={[StyleSheet.absoluteFill, styles.veil]} />
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  box: {overflow: 'hidden', borderCurve: 'continuous'},
  veil: {backgroundColor: 'rgba(255,255,255,0.03)'},
})
