import {StyleSheet, type TextStyle} from 'react-native'
import {RADIUS, SURFACE_ROW_PAD_Y} from '@/components/kit/tokens'
import {type Theme, tokens} from '@/components/theme'

const {space, borderRadius} = tokens

/** Distances between the things of a card. */
export const SPACE = {xs: space.xs, md: space.md}

/** A card stands on the page as the kit's surfaces do. */
export const CARD = {
  mx: space.lg,
  spacing: space.xs,
  r: RADIUS.surface,
  borderWidth: StyleSheet.hairlineWidth,
  accentWidth: 3,
  pad: SURFACE_ROW_PAD_Y,
  gap: space.sm,
  metricGap: space.sm,
  metricPad: space.md,
  metricR: borderRadius.lg,
}

export const COCKPIT_TYPE = {
  title: {fontSize: 15, fontWeight: '600', lineHeight: 20},
  badge: {fontSize: 11, fontWeight: '600', letterSpacing: 0.2},
  label: {fontSize: 11, fontWeight: '500', lineHeight: 15, letterSpacing: 0.2},
  metric: {fontSize: 18, fontWeight: '700', lineHeight: 23, letterSpacing: -0.3},
  insight: {fontSize: 13, fontWeight: '500', lineHeight: 18},
  body: {fontSize: 14, fontWeight: '400', lineHeight: 19},
  display: {fontSize: 32, fontWeight: '700', lineHeight: 38, letterSpacing: -0.8},
} satisfies Record<string, TextStyle>

const round = {paddingHorizontal: 14, paddingVertical: 9, borderRadius: borderRadius.full}

export const BUTTON = {
  solid: {...round, fontSize: 14, fontWeight: '600'},
  amber: round,
  outline: {...round, borderWidth: 1},
  vornPill: {...round, borderWidth: 1},
} as const

const DARK = {
  bgPrimary: '#000000',
  bgSecondary: '#1C1C1E',
  bgTertiary: '#2C2C2E',
  borderSubtle: 'rgba(255,255,255,0.08)',
  borderMedium: 'rgba(255,255,255,0.15)',
  textPrimary: '#F5F5F5',
  textSecondary: '#A0A0A0',
  textTertiary: '#8C8C8C',
}
const LIGHT: typeof DARK = {
  bgPrimary: '#FFFFFF',
  bgSecondary: '#F5F5F4',
  bgTertiary: '#EFEDEA',
  borderSubtle: 'rgba(0,0,0,0.08)',
  borderMedium: 'rgba(0,0,0,0.15)',
  textPrimary: '#1A1A1A',
  textSecondary: '#6B6B6B',
  textTertiary: '#6F6F6F',
}

type Named = Pick<Theme, 'name'>

const isDark = ({name}: Named) => name === 'dark' || name === 'dim'

/** The studio's surfaces and inks. */
export const surfaceColors = (theme: Named) => (isDark(theme) ? DARK : LIGHT)

/** The colours of the studio's marks, and of words in them on light and on dark ground. */
export const ACCENT = {
  amber: {base: '#F59E0B', text: '#92400E', darkText: '#FBBF24'},
  red: {base: '#EF4444', text: '#B91C1C', darkText: '#FCA5A5'},
  purple: {base: '#8B5CF6', text: '#6D28D9', darkText: '#C4B5FD'},
  teal: {base: '#14B8A6', text: '#0F5F59', darkText: '#5EEAD4'},
  green: {base: '#22C55E', text: '#166534', darkText: '#4ADE80'},
}

export type Accent = (typeof ACCENT)[keyof typeof ACCENT]

/** Words in an accent, as they can be read on the theme's surfaces. */
export const accentText = ({text, darkText}: Accent, theme: Named) =>
  isDark(theme) ? darkText : text

/** The colours of a badge's words and of its ground. */
export const accentBadge = (accent: Accent, theme: Named) => ({
  text: accentText(accent, theme),
  bg: accent.base + (isDark(theme) ? '30' : '22'),
})

export const greenText = (theme: Named) => accentText(ACCENT.green, theme)

type Painted = Pick<Theme, 'atoms' | 'palette'>

export const cardBorder = ({palette}: Painted) => palette.contrast_100
export const cardBg = ({atoms}: Painted) => atoms.bg_contrast_25.backgroundColor

/** The mark before a line of an insight. */
export const INSIGHT_ROW = {
  dotSize: 14,
  dotBg: `${ACCENT.purple.base}30`,
  innerDot: 6,
  dotColor: ACCENT.purple.base,
}
