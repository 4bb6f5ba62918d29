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
  textPrimary: '#F5F5F5',
  textSecondary: '#A0A0A0',
  textTertiary: '#666666',
}
const LIGHT: typeof DARK = {
  bgSecondary: '#F5F5F4',
  textPrimary: '#1A1A1A',
  textSecondary: '#6B6B6B',
  textTertiary: '#999999',
}

/** The studio's surfaces and inks. */
export const surfaceColors = ({name}: {name: string}) => (name === 'light' ? LIGHT : DARK)
