import {FONT_PAIRS, type FontPair, fontPair} from '@/lib/web-store/look/fonts'
import {type Chosen, lookOf} from '@/lib/web-store/look/spellings'
import {type PreviewVars, paletteToVars} from '@/lib/web-store/look/vars'

export const ACCENTS = [
  '#111111',
  '#013D75',
  '#0285FE',
  '#FE2C55',
  '#2563EB',
  '#b4552d',
  '#c9a96a',
  '#16A34A',
  '#9333EA',
  '#F59E0B',
]
export const RADII = [0, 6, 12, 18, 24]
const USUAL_RADIUS = 12

/** What the panel can choose. */
export interface Style {
  /** Empty where a theme has none. */
  accent: string
  pair: string
  radius: number
}

const pairOf = (bodyFont: unknown, headingFont: unknown): FontPair =>
  FONT_PAIRS.find(pair => pair.bodyFont === bodyFont && pair.headingFont === headingFont) ??
  FONT_PAIRS.find(pair => pair.bodyFont === bodyFont) ??
  FONT_PAIRS[0]

/** The choices that come nearest to how a theme looks. */
export function styleOf(settings: unknown): Style {
  const {accentColor, typography, layout} = lookOf(settings)
  const stored = Number(layout?.borderRadius ?? USUAL_RADIUS)
  const radius = Number.isFinite(stored) ? stored : USUAL_RADIUS
  const away = (choice: number) => Math.abs(choice - radius)
  return {
    accent: typeof accentColor === 'string' ? accentColor : '',
    pair: pairOf(typography?.bodyFont, typography?.headingFont).key,
    radius: RADII.toSorted((one, other) => away(one) - away(other))[0],
  }
}

export function varsOfStyle({accent, pair, radius}: Style): PreviewVars {
  const {bodyFont, headingFont} = fontPair(pair)
  return paletteToVars({
    accentColor: accent,
    typography: {bodyFont, headingFont},
    layout: {borderRadius: radius},
  })
}

export function chosenOfStyle({accent, pair, radius}: Style): Chosen {
  const {bodyFont, headingFont} = fontPair(pair)
  const color = accent || undefined
  return {accent: color, primary: color, bodyFont, headingFont, radius}
}
