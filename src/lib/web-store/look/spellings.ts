import {isRecord} from '@/base/values'
import type {Wire} from '@/lib/api/mirvak/wire'
import {type FlatSettings, flattenGlobalSettings} from '../settings/flat'
import {groupOf} from './merge'
import type {Palette} from './vars'

/**
 * What an editor of the look stands for, whether or not it differs from the stored record. What is undefined
 * was not chosen, and stays.
 */
export interface Chosen {
  accent?: unknown
  primary?: unknown
  background?: unknown
  text?: unknown
  textMuted?: unknown
  bodyFont?: unknown
  headingFont?: unknown
  radius?: unknown
  logoText?: unknown
  logoImage?: unknown
}

/** Records hold one value under several names, as each editor writes it. The first name is the group. */
const SPELLINGS: Record<keyof Chosen, [group: string, key: string][]> = {
  accent: [
    ['', 'accentColor'],
    ['colors', 'accent'],
  ],
  primary: [['colors', 'primary']],
  background: [
    ['', 'backgroundColor'],
    ['colors', 'background'],
  ],
  text: [
    ['', 'textColor'],
    ['colors', 'text_color'],
    ['colors', 'textColor'],
  ],
  textMuted: [
    ['colors', 'textMuted'],
    ['colors', 'text_muted'],
  ],
  bodyFont: [
    ['typography', 'bodyFont'],
    ['typography', 'body_font'],
  ],
  headingFont: [
    ['typography', 'headingFont'],
    ['typography', 'heading_font'],
  ],
  radius: [
    ['layout', 'borderRadius'],
    ['layout', 'border_radius'],
  ],
  logoText: [
    ['header', 'logoText'],
    ['header', 'logo_text'],
  ],
  logoImage: [
    ['header', 'logoImage'],
    ['header', 'logo_image'],
  ],
}

/** The last step before settings are sent: whoever reads them next finds the same look, wherever they read first. */
export function withBothSpellings(settings: Wire, chosen: Chosen): Wire {
  const written: Wire = {...settings}
  for (const [name, places] of Object.entries(SPELLINGS)) {
    const value = chosen[name as keyof Chosen]
    if (value === undefined) continue
    for (const [group, key] of places) {
      if (group) written[group] = {...groupOf(written, group), [key]: value}
      else written[key] = value
    }
  }
  return written
}

/** A look goes with its accent as the colour of buttons, too. */
export const chosenOfLook = ({colors, typography, layout, ...top}: Palette): Chosen => ({
  accent: top.accentColor,
  primary: top.accentColor,
  background: top.backgroundColor,
  text: top.textColor,
  textMuted: colors?.textMuted ?? colors?.text_muted,
  bodyFont: typography?.bodyFont ?? typography?.body_font,
  headingFont: typography?.headingFont ?? typography?.heading_font,
  radius: layout?.borderRadius ?? layout?.border_radius,
})

/** An emptied colour, font or radius of the form stands for the stored one. */
export function chosenOfForm(flat: Partial<FlatSettings>, stored: unknown): Chosen {
  const before = flattenGlobalSettings(stored)
  const or = <Name extends keyof FlatSettings>(name: Name) =>
    flat[name] === undefined || flat[name] === null || flat[name] === '' ? before[name] : flat[name]
  return {
    accent: or('accentColor'),
    primary: or('primaryColor'),
    background: or('backgroundColor'),
    text: or('textColor'),
    bodyFont: or('fontFamily'),
    radius: or('cardRadius'),
    logoText: flat.logoText || null,
    logoImage: flat.logoImage || null,
  }
}

/** How a store looks: what everybody reads who shows a look, the store's page among them. */
interface StoreLookRead extends FlatSettings, Palette {
  accentColor?: string
  backgroundColor?: string
  textColor?: string
}

export function lookOf(settings: unknown): StoreLookRead {
  const stored = isRecord(settings) ? settings : {}
  const flat = flattenGlobalSettings(stored)
  const colors = groupOf(stored, 'colors')
  const typography = groupOf(stored, 'typography')
  return {
    ...flat,
    colors: {
      surface: colors.surface,
      secondary: colors.secondary,
      textMuted: colors.textMuted ?? colors.text_muted,
    },
    typography: {
      bodyFont: flat.fontFamily,
      headingFont: typography.headingFont ?? typography.heading_font,
    },
    layout: {borderRadius: flat.cardRadius},
  }
}
