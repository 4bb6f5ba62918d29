import {firstOf, isRecord, type Wire} from '@/lib/api/mirvak/wire'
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

export function flattenGlobalSettings(stored: unknown): FlatSettings {
  const settings = isRecord(stored) ? stored : {}
  const [colors, typography, layout, header, social] = GROUPS.map(name => groupOf(settings, name))
  const flat: Wire = {
    ...settings,
    accentColor: colors.accent ?? settings.accentColor ?? undefined,
    primaryColor: colors.primary ?? settings.primaryColor ?? undefined,
    backgroundColor:
      firstOf(colors, 'background', 'surface') ?? settings.backgroundColor ?? undefined,
    textColor: firstOf(colors, 'text_color', 'textColor') ?? settings.textColor ?? undefined,
    fontFamily: firstOf(typography, 'body_font', 'bodyFont') ?? settings.fontFamily ?? undefined,
    cardRadius:
      firstOf(layout, 'border_radius', 'borderRadius') ?? settings.cardRadius ?? undefined,
    rtl: layout.rtl ?? settings.rtl ?? false,
    logoText: firstOf(header, 'logo_text', 'logoText') ?? settings.logoText ?? undefined,
    logoImage: firstOf(header, 'logo_image', 'logoImage') ?? settings.logoImage ?? undefined,
    stickyHeader: header.sticky ?? settings.stickyHeader ?? true,
  }
  for (const key of SOCIAL_KEYS) flat[key] = social[key] ?? settings[key] ?? ''
  for (const name of GROUPS) delete flat[name]
  return flat as unknown as FlatSettings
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
