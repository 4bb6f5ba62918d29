import type {TextStyle, ViewStyle} from 'react-native'
import {ACCENT, STATUS_FILL, type Theme, tokens} from '@/components/theme'

/** The assistant's colours on a theme's ground. */
export const themeColors = ({atoms, palette}: Theme) => ({
  text: atoms.text.color,
  subtle: atoms.text_contrast_medium.color,
  muted: atoms.text_contrast_low.color,
  border: atoms.border_contrast_low.borderColor,
  bg: atoms.bg.backgroundColor,
  surface: atoms.bg_contrast_25.backgroundColor,
  elevated: atoms.bg_contrast_50.backgroundColor,
  /** The accent as words can be written in it. */
  link: palette.primary_600,
})

/** For marks and lights, on any ground. */
export const VORN = {
  accent: ACCENT,
  amber: '#FFB36B',
  glowInner: '#5EE7D8',
  glowOuter: '#7A5CFF',
} as const

/** Six digits each: borders add two of opacity. */
export const SEMANTIC = {
  negative: STATUS_FILL.danger,
  negativeSubtle: '#FFEFF0',
  positive: STATUS_FILL.success,
  positiveSubtle: '#DFF6E8',
  warning: STATUS_FILL.warning,
} as const

const {space, borderRadius, fontSize, lineHeight} = tokens

export const RADIUS = {sm: borderRadius.md, md: borderRadius.lg, lg: borderRadius.xl} as const
export const SPACE = {xs: space.xs, sm: space.sm, md: space.md, lg: space.lg} as const

export const TYPE = {
  micro: {fontSize: fontSize._2xs, lineHeight: lineHeight.snug, fontWeight: '500'},
  caption: {fontSize: fontSize.sm, lineHeight: lineHeight.snug, fontWeight: '500'},
} as const satisfies Record<string, TextStyle>

export const SHADOW = {
  soft: {
    shadowColor: '#000000',
    shadowOffset: {width: 0, height: 2},
    shadowRadius: 8,
    shadowOpacity: 0.08,
    elevation: 2,
  } satisfies ViewStyle,
} as const

export const MONO = 'monospace'
