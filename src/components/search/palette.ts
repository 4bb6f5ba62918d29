/*
 * Picks one of two fixed sets of colours by the theme's name: “light” gets LIGHT, and every other
 * name gets DARK. Both are module constants, so the object returned stays the same until the
 * choice changes.
 */
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {useTheme} from '@/components/theme'

const LIGHT = {
  bg: '#FFFFFF',
  ink: '#161823',
  field: '#F1F1F2',
  quiet: '#8A8B91',
  mark: '#A6A7AB',
  clock: '#C4C5C9',
  arrow: '#75767B',
  rule: '#E8E8EA',
  card: 'rgba(255,255,255,0.9)',
  cardEdge: 'rgba(15,23,42,0.07)',
  sup: '#B4B5BA',
  cardHint: '#8E8E8B',
  chip: '#F1F1F2',
  chipInk: '#1F1F1E',
  accent: SPINE_PRIMARY,
}

/**
 * Typed by the shape of LIGHT, so a colour added to only one of the two sets does not compile.
 */
const DARK: typeof LIGHT = {
  bg: '#121212',
  ink: '#F1F1F2',
  field: '#2A2A2C',
  quiet: '#A7A7AB',
  mark: '#75767B',
  clock: '#5B5C61',
  arrow: '#A7A7AB',
  rule: '#2A2A2C',
  card: 'rgba(38,38,36,0.82)',
  cardEdge: 'rgba(255,255,255,0.08)',
  sup: '#66676C',
  cardHint: '#8E8E8B',
  chip: '#2A2A2C',
  chipInk: '#F2F2EF',
  accent: SPINE_PRIMARY,
}

/** The colours of the page on which searches are typed. */
export const usePalette = () => (useTheme().name === 'light' ? LIGHT : DARK)
