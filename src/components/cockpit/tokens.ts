import type {TextStyle} from 'react-native'
import {tokens} from '@/components/theme'

/** Distances between the things of a card. */
export const SPACE = {xs: tokens.space.xs, md: tokens.space.md}

/** A card's margin at both sides, and its corners. */
export const CARD = {mx: tokens.space.sm, r: 14}

export const COCKPIT_TYPE = {
  title: {fontSize: 15, fontWeight: '600', lineHeight: 20},
  body: {fontSize: 14, lineHeight: 19},
  label: {fontSize: 11, fontWeight: '500', lineHeight: 15, letterSpacing: 0.2},
} satisfies Record<string, TextStyle>

const DARK = {
  bgSecondary: '#1C1C1E',
  bgTertiary: '#2C2C2E',
  textPrimary: '#F5F5F5',
  textSecondary: '#A0A0A0',
  textTertiary: '#666666',
}
const LIGHT: typeof DARK = {
  bgSecondary: '#F5F5F4',
  bgTertiary: '#EFEDEA',
  textPrimary: '#1A1A1A',
  textSecondary: '#6B6B6B',
  textTertiary: '#999999',
}

interface Named {
  name: string
}

/** The studio's surfaces and inks. */
export const surfaceColors = ({name}: Named) => (name === 'light' ? LIGHT : DARK)

/** The colours of the studio's marks, and of words in them on light and on dark ground. */
export const ACCENT = {
  amber: {base: '#F59E0B', text: '#92400E', darkText: '#FBBF24'},
  red: {base: '#EF4444', text: '#B91C1C', darkText: '#FCA5A5'},
  purple: {base: '#8B5CF6', text: '#6D28D9', darkText: '#C4B5FD'},
  teal: {base: '#14B8A6', text: '#0F5F59', darkText: '#5EEAD4'},
  green: {base: '#22C55E', text: '#166534', darkText: '#4ADE80'},
}

export type Accent = (typeof ACCENT)[keyof typeof ACCENT]

/** The colours of a badge's words and of its ground. */
export const accentBadge = ({base, text, darkText}: Accent, {name}: Named) =>
  name === 'light' ? {text, bg: `${base}22`} : {text: darkText, bg: `${base}30`}
