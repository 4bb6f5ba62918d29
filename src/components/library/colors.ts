/*
 * Merges two sources of colour into one flat set: neutral ones read from the current theme's
 * atoms, and fixed ones from a light or a dark table. The light table is the master: its keys
 * shape both the dark table and the returned type.
 */
import {LIBRARY} from '@/lib/library/look'
import type {Theme} from '../theme'

export interface LibraryColors extends Record<keyof typeof OF_LIGHT, string> {
  text: string
  muted: string
  subtle: string
  bg: string
  surface: string
  elevated: string
  border: string
}

/**
 * Eight-digit values end in their opacity: 20 in hex is 32 of 255, about 13 percent.
 */
const OF_LIGHT = {
  accent: LIBRARY.indigo as string,
  readingBg: '#FAF8F5',
  indigoBg: '#EEF2FF',
  indigoBorder: '#4338CA20',
  topicBg: '#F5F3FF',
  topicText: '#4338CA',
  heroGradientStart: 'rgba(67, 56, 202, 0.85)',
  heroGradientEnd: 'rgba(49, 46, 129, 0.95)',
  timestampBg: '#EEF2FF',
  timestampText: '#4338CA',
  progressTrack: '#E5E7EB',
  progressFill: LIBRARY.indigo as string,
  speakerBg: '#F9FAFB',
}

/**
 * Typed after the light table, so a colour added there must be added here too before this
 * compiles.
 */
const OF_DARK: typeof OF_LIGHT = {
  accent: '#818CF8',
  readingBg: '#1A1A1F',
  indigoBg: '#312E81',
  indigoBorder: '#6366F130',
  topicBg: '#1E1B4B20',
  topicText: '#A5B4FC',
  heroGradientStart: 'rgba(30, 27, 75, 0.9)',
  heroGradientEnd: 'rgba(15, 13, 38, 0.95)',
  timestampBg: '#312E8140',
  timestampText: '#A5B4FC',
  progressTrack: '#374151',
  progressFill: LIBRARY.indigo,
  speakerBg: '#1F2937',
}

/** The library's own colours on the theme's. */
export function libraryColors({name, atoms}: Theme): LibraryColors {
  // Any theme not named 'light' gets the dark table.
  return {
    text: atoms.text.color,
    muted: atoms.text_contrast_medium.color,
    subtle: atoms.text_contrast_low.color,
    bg: atoms.bg.backgroundColor,
    surface: atoms.bg_contrast_25.backgroundColor,
    elevated: atoms.bg_contrast_50.backgroundColor,
    border: atoms.border_contrast_low.borderColor,
    ...(name === 'light' ? OF_LIGHT : OF_DARK),
  }
}
