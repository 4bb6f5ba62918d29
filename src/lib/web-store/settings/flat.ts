import {flag, number, type Read, text} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import type {Wire} from '@/lib/api/mirvak/wire'
import {groupOf} from '../look/merge'

export const SOCIAL_KEYS = ['instagram', 'facebook', 'tiktok', 'youtube', 'whatsapp'] as const
export type SocialKey = (typeof SOCIAL_KEYS)[number]

/** A theme's settings as a form edits them. What it has no field for stands beside these. */
export interface FlatSettings extends Partial<Record<SocialKey, string>> {
  accentColor?: string
  primaryColor?: string
  backgroundColor?: string
  textColor?: string
  fontFamily?: string
  cardRadius?: number
  rtl: boolean
  logoText?: string
  logoImage?: string
  stickyHeader: boolean
  preset?: unknown
  /** The form's own, and never stored. */
  _socialOpen?: boolean
}

/** Groups of the stored record; the form has their members as fields of its own. */
const GROUPS = ['colors', 'typography', 'layout', 'header', 'social']

const OWN_FIELDS = [
  'accentColor',
  'primaryColor',
  'backgroundColor',
  'textColor',
  'fontFamily',
  'cardRadius',
  'rtl',
  'logoText',
  'logoImage',
  'stickyHeader',
  '_socialOpen',
  ...SOCIAL_KEYS,
]

/** The first that can be read: a group's, or that of an older record. */
function first<Value>(read: Read<Value>, ...places: unknown[]) {
  for (const place of places) {
    const value = read(place)
    if (value !== undefined) return value
  }
}

export function flattenGlobalSettings(stored: unknown): FlatSettings {
  const settings = isRecord(stored) ? stored : {}
  const [colors, typography, layout, header, social] = GROUPS.map(name => groupOf(settings, name))
  const flat: FlatSettings & Wire = {
    ...settings,
    accentColor: first(text, colors.accent, settings.accentColor),
    primaryColor: first(text, colors.primary, settings.primaryColor),
    backgroundColor: first(text, colors.background, colors.surface, settings.backgroundColor),
    textColor: first(text, colors.text_color, colors.textColor, settings.textColor),
    fontFamily: first(text, typography.body_font, typography.bodyFont, settings.fontFamily),
    cardRadius: first(number, layout.border_radius, layout.borderRadius, settings.cardRadius),
    rtl: first(flag, layout.rtl, settings.rtl) ?? false,
    logoText: first(text, header.logo_text, header.logoText, settings.logoText),
    logoImage: first(text, header.logo_image, header.logoImage, settings.logoImage),
    stickyHeader: first(flag, header.sticky, settings.stickyHeader) ?? true,
  }
  for (const key of SOCIAL_KEYS) flat[key] = first(text, social[key], settings[key]) ?? ''
  for (const name of GROUPS) delete flat[name]
  return flat
}

const isEmpty = (value: unknown) => value === undefined || value === null || value === ''

/** Only the members that have a value: an emptied field leaves the stored one. */
const filled = (members: Wire): Wire =>
  Object.fromEntries(Object.entries(members).filter(([, value]) => !isEmpty(value)))

/** What the form says, laid over the record that it was filled from. */
export function toNestedGlobalSettings(flat: Partial<FlatSettings>, stored: unknown): Wire {
  const settings = isRecord(stored) ? stored : {}
  const [colors, typography, layout, header, social] = GROUPS.map(name => groupOf(settings, name))
  const links = {...social}
  for (const key of SOCIAL_KEYS) {
    if (isEmpty(flat[key])) delete links[key]
    else links[key] = flat[key]
  }
  const nested: Wire = {
    ...settings,
    colors: {
      ...colors,
      ...filled({
        accent: flat.accentColor,
        primary: flat.primaryColor,
        background: flat.backgroundColor,
        text_color: flat.textColor,
      }),
    },
    typography: {...typography, ...filled({body_font: flat.fontFamily})},
    layout: {...layout, ...filled({border_radius: flat.cardRadius}), rtl: !!flat.rtl},
    header: {
      ...header,
      logo_text: isEmpty(flat.logoText) ? null : flat.logoText,
      logo_image: isEmpty(flat.logoImage) ? null : flat.logoImage,
      sticky: flat.stickyHeader !== false,
    },
    social: links,
    preset: flat.preset ?? settings.preset ?? null,
  }
  for (const name of OWN_FIELDS) delete nested[name]
  return nested
}
