/*
 * Turns the three palettes into complete themes, each a name, a light or dark scheme, the palette
 * and a set of ready style objects. `themeAtoms` builds those styles once per theme as the module
 * loads, and components read them from the theme they are given. The helpers below look things up
 * by theme name or extend a palette. Theme and palette objects are shared and compared by
 * identity, so they must not be changed or rebuilt at run time.
 */
import type {TextStyle, ViewStyle} from 'react-native'
import {darkPalette, dimPalette, lightPalette, type Palette} from './palette'

export type ThemeName = 'light' | 'dim' | 'dark'

export interface Theme {
  name: ThemeName
  /** What code tests that only cares whether the surface is light or dark. */
  scheme: 'light' | 'dark'
  atoms: ReturnType<typeof themeAtoms>
  palette: Palette
}

/**
 * `satisfies` checks the shape but keeps the narrow type, so `bg.backgroundColor` is a plain
 * string and not an optional colour value.
 */
const ink = (color: string) => ({color}) satisfies TextStyle
const fill = (backgroundColor: string) => ({backgroundColor}) satisfies ViewStyle
const line = (borderColor: string) => ({borderColor}) satisfies ViewStyle

/**
 * Ground and text are passed beside the palette because the ground is no step of it in the dark
 * themes. `text_inverted` takes the ground's colour, to be read on a fill such as
 * `bg_contrast_975`.
 */
function themeAtoms(palette: Palette, ground: string, text: string, shadow: number) {
  return {
    text: ink(text),
    text_contrast_high: ink(palette.contrast_800),
    text_contrast_medium: ink(palette.contrast_600),
    text_contrast_low: ink(palette.contrast_500),
    text_inverted: ink(ground),
    bg: fill(ground),
    bg_contrast_25: fill(palette.contrast_25),
    bg_contrast_50: fill(palette.contrast_50),
    bg_contrast_100: fill(palette.contrast_100),
    bg_contrast_200: fill(palette.contrast_200),
    bg_contrast_975: fill(palette.contrast_975),
    border_contrast_low: line(palette.contrast_50),
    border_contrast_medium: line(palette.contrast_200),
    border_contrast_high: line(palette.contrast_300),
    shadow_sm: {
      shadowColor: '#000000',
      shadowOffset: {width: 0, height: 2},
      shadowRadius: 8,
      shadowOpacity: shadow,
      elevation: 4,
    } satisfies ViewStyle,
  }
}

/** Built once: the same name always yields the same objects, and callers cache styles on them. */
export const light: Theme = {
  name: 'light',
  scheme: 'light',
  palette: lightPalette,
  atoms: themeAtoms(lightPalette, '#FFFFFF', '#0B0D11', 0.08),
}

export const dim: Theme = {
  name: 'dim',
  scheme: 'dark',
  palette: dimPalette,
  atoms: themeAtoms(dimPalette, '#151A21', '#F2F5F8', 0.32),
}

export const dark: Theme = {
  name: 'dark',
  scheme: 'dark',
  palette: darkPalette,
  atoms: themeAtoms(darkPalette, '#000000', '#F4F5F7', 0.5),
}

export const themes = {light, dim, dark, lightPalette, dimPalette, darkPalette}

/** The entry for a theme name. */
export function select<T>(name: ThemeName, choices: Record<ThemeName, T>): T {
  return choices[name]
}

/** The ground behind the app before any view draws. */
export function getBackgroundColor(name: string): string | undefined {
  if (name === 'light') return light.atoms.bg.backgroundColor
  // 'dim' gets the black of 'dark' here, not its own '#151A21'. Any other name falls through to
  // undefined.
  if (name === 'dark' || name === 'dim') return dark.atoms.bg.backgroundColor
}

type AccentSteps = {
  [Key in keyof Palette as Key extends `primary_${infer Step}` ? `accent_${Step}` : never]: string
}

/**
 * Keyed by the palette object, so each palette is extended once and repeated calls return the same
 * object.
 */
const accented = new WeakMap<Palette, Palette & AccentSteps>()

/** The palette with its blue also under the names `accent_25` to `accent_975`. */
export function paletteWithAccent({palette}: Pick<Theme, 'palette'>): Palette & AccentSteps {
  let result = accented.get(palette)
  if (!result) {
    // `primary_500: '#0285FE'` becomes `accent_500: '#0285FE'`; the `primary_*` names stay in the
    // result as well.
    const accent = Object.entries(palette)
      .filter(([key]) => key.startsWith('primary_'))
      .map(([key, color]) => [key.replace('primary_', 'accent_'), color])
    result = {...palette, ...(Object.fromEntries(accent) as AccentSteps)}
    accented.set(palette, result)
  }
  return result
}
