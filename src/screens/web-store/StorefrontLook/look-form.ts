import type {Wire} from '@/lib/api/mirvak/wire'
import {FONT_PAIRS} from '@/lib/web-store/look/fonts'
import {STORE_LOOKS, type StoreLook, wearLook} from '@/lib/web-store/look/looks'
import {chosenOfForm, withBothSpellings} from '@/lib/web-store/look/spellings'
import {colorOfHue, HUES} from '@/lib/web-store/settings/choices'
import {
  type FlatSettings,
  flattenGlobalSettings,
  toNestedGlobalSettings,
} from '@/lib/web-store/settings/flat'

/** What was changed in the form. All else shows what is stored, also once that has changed elsewhere. */
export type Edits = Partial<FlatSettings>

export const shownOf = (stored: unknown, edits: Edits): FlatSettings => ({
  ...flattenGlobalSettings(stored),
  ...edits,
})

const namesOf = (edits: Edits) =>
  (Object.keys(edits) as (keyof Edits)[]).filter(name => name !== '_socialOpen')

/** An emptied field is the same as one that nobody has filled in. */
export function isChanged(stored: unknown, edits: Edits) {
  const before = flattenGlobalSettings(stored)
  return namesOf(edits).some(name => (edits[name] ?? '') !== (before[name] ?? ''))
}

/** The record to send, over the one that is stored by then. */
export function toSettings(stored: Wire, edits: Edits): Wire {
  // A look that was picked brings colours, too, that the form has no field for.
  const look = STORE_LOOKS.find(({key}) => key === edits.preset)
  const under = look ? wearLook(stored, look) : stored
  const form = shownOf(under, edits)
  return withBothSpellings(toNestedGlobalSettings(form, under), chosenOfForm(form, under))
}

/** What is still to be saved once `sent` is stored. */
export const afterSave = (edits: Edits, sent: Edits): Edits =>
  Object.fromEntries(
    Object.entries(edits).filter(
      ([name, value]) => name === '_socialOpen' || value !== sent[name as keyof Edits],
    ),
  )

export const COLOR_FIELDS = [
  ...(['accentColor', 'primaryColor', 'backgroundColor', 'textColor'] as const),
]
export type ColorField = (typeof COLOR_FIELDS)[number]

export const COLORS = [...HUES.map(colorOfHue), '#000000', '#FFFFFF']

/** A typed colour keeps to what one is written with. */
export function cleanColor(typed: string) {
  const digits = typed.replace(/[^\da-f]/gi, '').slice(0, 6)
  return digits && `#${digits}`
}

/** The first colour that was typed by half. */
export const halfTyped = (edits: Edits) =>
  COLOR_FIELDS.find(name => edits[name] && !/^#([\da-f]{3}){1,2}$/i.test(edits[name]))

/** The fonts that texts can have, as styles name them. */
export const BODY_FONTS = [...new Set(FONT_PAIRS.map(({bodyFont}) => bodyFont))]

/** What people call a font: the first name of its stack. */
export const fontName = (stack: string) => stack.split(',')[0].replace(/['"]/g, '').trim()

/** A ready-made look fills the fields that the form has for it. */
export function editsOfLook({key, palette}: StoreLook): Edits {
  const {accentColor, backgroundColor, textColor, typography, layout} = palette
  return {
    preset: key,
    accentColor,
    primaryColor: accentColor,
    backgroundColor,
    textColor,
    fontFamily: typography?.bodyFont,
    cardRadius: layout?.borderRadius,
  } as Edits
}
